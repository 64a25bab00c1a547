#include "screens/events/league/league_weekly_reward_presenter.h"

#include "screens/events/league/league_result_popups.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/time_control.h"
#include "state/events/league_tables.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

LeagueWeeklyResultPopup::Param ToParam(const LeagueWeeklyResult& result, const Ranking& me) {
    constexpr int eventTitle = 7030;
    LeagueWeeklyResultPopup::Param param;
    if (result.IsEvent) param.title = LocaleControl::GetString(eventTitle, LocaleType::Title, 0);
    param.ranking = me.Rank + 1, param.state = LeagueWeeklyControl::GetRankingChangeState(me),
    param.isEvent = result.IsEvent;
    param.hasRewards = !result.ProvideList.empty();
    if (const LeagueClass* league = LeagueWeeklyInfoDataWrapper::GetData(result.LeagueClass))
        param.currentLeagueParam = {league->Code(), league->ClassName(), league->ClassColor};
    return param;
}

}

host::Routine LeagueWeeklyRewardPresenter::Run() {
    constexpr int notYet = 6065, alreadyTaken = 6066;
    if (!LeagueWeeklyControl::IsReward(TimeControl::CurrentTime())) {
        Close(true);
        co_return;
    }
    LeagueWeeklyControl::RewardAnswer answer;
    {
        const auto busy = LoadingIndicator::Hold();
        answer = co_await LeagueWeeklyControl::GetReward();
    }
    LeagueWeeklyControl::IsSpeechBubble.Set(false);
    switch (answer.code) {
        case ResponseCode::OK:
            if (const Ranking* me = answer.reward->MyRanking())
                co_await Show<LeagueWeeklyResultPopup>(LeagueWeeklyResultPopup::layout, ToParam(*answer.reward, *me),
                                                       LeagueWeeklyResultPopup::texts);
            co_await ProvidePresenter::ShowAll("all");
            break;
        case ResponseCode::NOT_REWARD_TIMING: co_await ViewControl::OpenNotice1BtnPopup(notYet); break;
        case ResponseCode::REWARD_TIME_OVER: break;
        case ResponseCode::ALREADY_RECEIVE_REWARD: co_await ViewControl::OpenNotice1BtnPopup(alreadyTaken); break;
        default: co_return;  // the league stays: it is asked for again the next time
    }
    LeagueWeeklyControl::ClearLeague();
    const auto busy = LoadingIndicator::Hold();
    Close(co_await LeagueWeeklyControl::GetRank() == ResponseCode::OK);
}

}
