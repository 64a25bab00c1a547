/*
 * Connects the event classes to the rest of the program: tables go into the contents registry,
 * controls hand over callbacks that clear their state, and three requests become steps of the
 * login. The steps refer to the controls by function pointer, so nothing is loaded here.
 */
#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "state/account/login_steps.h"
#include "state/account/tutorial_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/game_event_control.h"
#include "state/events/league_tables.h"
#include "state/events/league_weekly_control.h"
#include "state/events/marathon_event_control.h"
#include "state/events/raffle_event_control.h"
#include "state/events/ranking_event_control.h"
#include "state/events/ranking_event_tables.h"
#include "state/events/title_jack_event_control.h"
#include "wire/response_code.h"

namespace velmorine {

// Not a mere query: it opens the control and refreshes the event list first, so that IsEvent
// answers from current data.
static bool TryOpenCollectEvent() {
    CollectEventControl::Open();
    CollectEventDataWrapper::UpdateEventList();
    return CollectEventControl::IsEvent();
}

void RegisterEventsState() {
    ContentsRegistry::Add<LeagueWeeklyInfoDataWrapper, LeagueWeeklyRewardDataWrapper,
                          EventLeagueWeeklyRewardDataWrapper, NpcDataWrapper>();
    UserControl::AddAccountCallbacks({.close = &LeagueWeeklyControl::Close});
    MarathonEventControl::Register();
    ContentsRegistry::Add<RankingEventRewardDataWrapper, TitleJackEventDataWrapper, TitleJackEventControl>();
    // There is no open callback here because RankingEventControl counts as opened once `MyInfo` is
    // set, which is the job of the GetRankingEvent step below.
    UserControl::AddAccountCallbacks({.close = &RankingEventControl::Close});
    ContentsRegistry::Add<CollectEventDataWrapper, RaffleEventDataWrapper, RaffleEventItemDataWrapper>();
    UserControl::AddAccountCallbacks({.close = &CollectEventControl::Close});
    UserControl::AddAccountCallbacks({.close = &RaffleEventControl::Close});
    UserControl::AddAccountCallbacks({.close = &GameEventControl::Close});

    using enum LoginState;
    LoginSteps::Add({GetLeagueWeekly, "GetLeagueWeekly", &LeagueWeeklyControl::GetRank, &TutorialControl::IsCompleted});
    // TryOpenCollectEvent takes the place that TutorialControl::IsCompleted has in the step above,
    // so the control is opened as part of that check.
    LoginSteps::Add({GetCollectEvent,
                     "GetCollectEvent",
                     &CollectEventControl::GetCollectEventInfo,
                     &TryOpenCollectEvent,
                     {ResponseCode::COLLECT_EVENT_TIME_OVER}});
    // This step has no check function. The two codes listed with it concern a player without
    // ranking data and an event that isn't open.
    LoginSteps::Add({GetRankingEvent,
                     "GetRankingEvent",
                     &RankingEventControl::getRankingInfo,
                     nullptr,
                     {ResponseCode::RANKING_EVENT_MY_INFO_NONE, ResponseCode::RANKING_EVENT_NO_OPEN}});
}

}
