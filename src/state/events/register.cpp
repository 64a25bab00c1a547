#include "state/register.h"

#include "state/account/login_steps.h"
#include "state/account/tutorial_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/events/ranking_event_control.h"
#include "wire/response_code.h"

namespace velmorine {

static bool IsCollectEvent() {
    CollectEventDataWrapper::UpdateEventList();
    return CollectEventControl::IsEvent();
}

void RegisterEventsState() {
    using enum LoginState;
    LoginSteps::Add({GetLeagueWeekly, "GetLeagueWeekly", &LeagueWeeklyControl::GetRank, &TutorialControl::IsCompleted});
    LoginSteps::Add({GetCollectEvent,
                     "GetCollectEvent",
                     &CollectEventControl::GetCollectEventInfo,
                     &IsCollectEvent,
                     {ResponseCode::COLLECT_EVENT_TIME_OVER}});
    LoginSteps::Add({GetRankingEvent,
                     "GetRankingEvent",
                     &RankingEventControl::getRankingInfo,
                     nullptr,
                     {ResponseCode::RANKING_EVENT_MY_INFO_NONE, ResponseCode::RANKING_EVENT_NO_OPEN}});
}

}
