/*
 * Handles the ranking event's rewards in two separate flows. One presenter goes through the
 * difficulties, claims the reward wherever the player has a rank and shows the outcome, then
 * clears the ranking state and fetches the info again. The other shows the reward table in one tab
 * per difficulty, with rows built from the reward tables and the player's rank.
 */
#include "basic/locale_control.h"
#include "masterdata/preload_control.h"
#include "screens/events/ranking/ranking_event_presenter.h"
#include "screens/events/ranking/ranking_event_result_popup.h"
#include "screens/events/shared/ranking_links.h"
#include "screens/events/shared/reward_info_popup.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/events/ranking_event_control.h"
#include "state/events/ranking_event_tables.h"
#include "state/lobby/message_control.h"
#include "wire/response_code.h"

namespace velmorine {

static host::Async<void> ClaimRankingReward(Difficult difficult) {
    // `firstAlreadyClaimedTextId` is the first of three consecutive texts, one per difficulty.
    constexpr int firstAlreadyClaimedTextId = 7063;
    RankingEventControl::RewardAnswer answer;
    {
        // The answer is declared outside this scope, so the indicator is gone before a popup
        // opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        answer = co_await RankingEventControl::GetReward(difficult);
    }
    // Runs whatever the answer was, failures included.
    RankingEventControl::IsSpeechBubble.Set(false);
    if (answer.code == ResponseCode::OK) {
        MessageControl::IsNewMark.Set(true);  // shows a badge on the inbox, which now contains the rewards
        RankingEventResultPopup::Param param;
        param.ranking = answer.reward.rank, param.difficult = difficult;
        co_await Show<RankingEventResultPopup>(param, RankingEventResultPopup::textId);
    } else if (answer.code == ResponseCode::RANKING_EVENT_REWARD_ACQUIRED) {
        // A difficulty with the value 1 selects text 7063 + 1 = 7064.
        co_await ViewControl::OpenNotice1BtnPopup(firstAlreadyClaimedTextId + int(difficult));
    } else if (answer.code == ResponseCode::NOT_REWARD_TIMING) {
        co_await ViewControl::OpenNotice1BtnPopup(resultsPendingTextId);
    }
}

host::Routine RankingEventRewardPresenter::Run() {
    if (!RankingEventControl::IsReward()) co_return Close(true);
    for (const Difficult difficult : {Difficult::EASY, Difficult::NORMAL, Difficult::HARD}) {
        // A negative rank means there is nothing to claim for this difficulty.
        if (RankingEventControl::GetRank(difficult) >= 0) co_await ClaimRankingReward(difficult);
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // The pause also follows skipped difficulties, so the loop takes at least 1.5 seconds.
        co_await host::Seconds(0.5);
    }
    // Comes after the loop, which still reads the player's ranks.
    RankingEventControl::ClearRankingTop();
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_await RankingEventControl::getRankingInfo();
    Close(true);
}

// Converts the current event's rewards for one difficulty into rows, in the order of the table.
static std::vector<RewardInfoItems::Param> MakeRewardRows(Difficult difficult) {
    std::vector<RewardInfoItems::Param> rows;
    const int rank = RankingEventControl::GetRank(difficult);
    for (const RankingEventRankReward* reward :
         RankingEventRewardDataWrapper::GetDifficultList(difficult, RankingEventControl::EventCode()))
        rows.push_back(RewardInfoItems::Param::From(*reward, rank));
    return rows;
}

host::Routine RankingEventRewardInfoPresenter::Run() {
    constexpr int firstDifficultyTextId = 31300003;
    RewardInfoPopup::Param param;
    param.title = LocaleControl::GetString(RewardInfoPopup::titleTextId);
    // The tab index doubles as the difficulty's value, here and in the two settings below. The
    // titles are texts 31300003 to 31300005.
    for (int tab = 0; tab < 3; ++tab) param.tabs.push_back({LocaleControl::GetString(firstDifficultyTextId + tab)});
    param.selectedTap = int(RankingEventControl::LastDifficult());
    // Rows are built when the popup asks for a tab, not in advance.
    param.content = [](int tab) { return std::vector<RewardInfoPopup::Group>{{{}, MakeRewardRows(Difficult(tab))}}; };
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        constexpr auto preloadKey = "Product";
        for (auto& iconPath : RankingEventRewardDataWrapper::ProductPathList())
            PreloadControl::AddDownloadPath(preloadKey, iconPath);
        // One wait covers all the icon paths added above, before the popup opens.
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    co_await velmorine::Show<RewardInfoPopup>(RewardInfoPopup::rankingEventLayout, param);
    Close(true);
}

}
