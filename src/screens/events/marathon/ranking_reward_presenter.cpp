#include "basic/locale_control.h"
#include "masterdata/preload_control.h"
#include "screens/events/marathon/event_presenter.h"
#include "screens/events/shared/reward_info_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "state/events/marathon_event_control.h"

namespace velmorine {

static std::vector<RewardInfoItems::Param> MakeRankRows() {
    std::vector<RewardInfoItems::Param> rows;
    const MarathonEvent* event = MarathonEventControl::CurrentMarathonEvent;
    for (const MarathonRankingReward* range : MarathonEventRankingRewardDataWrapper::DisplayList())
        if (event && range->EventCode() == event->Code())
            rows.push_back(RewardInfoItems::Param::Of(*range, MarathonEventControl::Rank));
    return rows;
}

host::Routine MarathonEventRankingRewardInfoPresenter::Run() {
    constexpr int titleText = 20102052;
    RewardInfoPopup::Param param;
    param.title = LocaleControl::GetString(titleText);
    param.content = [](int) { return std::vector<RewardInfoPopup::Group>{{{}, MakeRankRows()}}; };
    {
        const auto busy = LoadingIndicator::Hold();
        constexpr auto key = "Product";
        for (auto& icon : MarathonEventRankingRewardDataWrapper::ProductPathList())
            PreloadControl::AddDownloadPath(key, icon);
        co_await PreloadControl::PreloadTexture(key);
    }
    co_await velmorine::Show<RewardInfoPopup>(RewardInfoPopup::rankingEvent, param);
    Close(true);
}

}
