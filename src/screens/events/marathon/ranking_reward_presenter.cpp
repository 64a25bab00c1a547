/*
 * Shows the ranking rewards of the current marathon event. Run sets the title and a callback that
 * builds the rows, preloads the product images under one key, then waits for the popup to close.
 */
#include "basic/locale_control.h"
#include "masterdata/preload_control.h"
#include "screens/events/marathon/event_presenter.h"
#include "screens/events/shared/reward_info_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "state/events/marathon_event_control.h"

namespace velmorine {

// Keeps only rewards whose code matches the current event, so without an event the result is
// empty. Each row is also given the player's rank.
static std::vector<RewardInfoItems::Param> MakeRankingRewardRows() {
    std::vector<RewardInfoItems::Param> rows;
    const MarathonEvent* event = MarathonEventControl::CurrentMarathonEvent;
    for (const MarathonRankingReward* reward : MarathonEventRankingRewardDataWrapper::DisplayList())
        if (event && reward->EventCode() == event->Code())
            rows.push_back(RewardInfoItems::Param::From(*reward, MarathonEventControl::Rank));
    return rows;
}

host::Routine MarathonEventRankingRewardInfoPresenter::Run() {
    RewardInfoPopup::Param param;
    param.title = LocaleControl::GetString(RewardInfoPopup::titleTextId);
    // The index is ignored: there is a single group, whose rows are built at the time of the call.
    param.content = [](int) { return std::vector<RewardInfoPopup::Group>{{{}, MakeRankingRewardRows()}}; };
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        constexpr auto preloadKey = "Product";
        for (auto& iconPath : MarathonEventRankingRewardDataWrapper::ProductPathList())
            PreloadControl::AddDownloadPath(preloadKey, iconPath);
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    co_await velmorine::Show<RewardInfoPopup>(RewardInfoPopup::rankingEventLayout, param);
    Close(true);
}

}
