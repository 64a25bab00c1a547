/*
 * Settles a league week: it claims the reward from the server, shows the stored result summary,
 * hands out the rewards, then drops the old league and loads the ranking again. When no reward is
 * due, it only shows a result left over from earlier and closes. The result popup is filled from
 * the summary, not from the current league.
 */
#include "screens/events/league/league_weekly_reward_presenter.h"

#include "screens/events/league/league_result_popups.h"
#include "screens/events/shared/ranking_links.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/time_control.h"
#include "state/events/league_tables.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

LeagueWeeklyResultPopup::Param MakeResultParam(const LeagueWeeklySummary& summary) {
    LeagueWeeklyResultPopup::Param param;
    if (summary.IsEvent) param.title = LocaleControl::GetString(eventLeagueTextId, LocaleType::Title, 0);
    param.ranking = summary.Place, param.state = summary.State, param.isEvent = summary.IsEvent;
    param.hasRewards = summary.HasRewards;
    // The lookup can give null for a class code; currentLeagueParam then keeps its default value.
    if (const LeagueClass* leagueClass = LeagueWeeklyInfoDataWrapper::GetData(summary.LeagueClass))
        param.currentLeagueParam = {leagueClass->Code(), leagueClass->ClassName(), leagueClass->ClassColor};
    return param;
}

host::Async<void> ShowUnseenResult() {
    const auto summary = LeagueWeeklyControl::LoadUnseenResult();
    if (!summary) co_return;
    co_await Show<LeagueWeeklyResultPopup>(LeagueWeeklyResultPopup::layout, MakeResultParam(*summary),
                                           LeagueWeeklyResultPopup::textId);
    // Cleared only after the popup is done, so a result that was interrupted halfway is still
    // stored and shown next time.
    LeagueWeeklyControl::ClearUnseenResult();
}

}

host::Routine LeagueWeeklyRewardPresenter::Run() {
    constexpr int alreadyClaimedTextId = 6066;
    if (!LeagueWeeklyControl::IsReward(TimeControl::CurrentTime())) {
        co_await ShowUnseenResult();  // the game may have been closed before the player saw the result
        co_return Close(true);
    }
    LeagueWeeklyControl::RewardAnswer answer;
    {
        // Lives only in this block, so the indicator is released before the result or a notice
        // opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        answer = co_await LeagueWeeklyControl::GetReward();
    }
    LeagueWeeklyControl::IsSpeechBubble.Set(false);
    switch (answer.code) {
        case ResponseCode::OK:
            co_await ShowUnseenResult();
            co_await ProvidePresenter::ShowAll("all");
            break;
        case ResponseCode::NOT_REWARD_TIMING: co_await ViewControl::OpenNotice1BtnPopup(resultsPendingTextId); break;
        // Shows nothing, but still goes on to the clear and reload below.
        case ResponseCode::REWARD_TIME_OVER: break;
        case ResponseCode::ALREADY_RECEIVE_REWARD:
            co_await ViewControl::OpenNotice1BtnPopup(alreadyClaimedTextId);
            break;
        default: co_return;  // skips ClearLeague(), so the next call tries to claim the reward again
    }
    LeagueWeeklyControl::ClearLeague();
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    // Closes with true only if the ranking could be loaded again.
    Close(co_await LeagueWeeklyControl::GetRank() == ResponseCode::OK);
}

}
