/*
 * Shows the point rewards of the marathon event as a list of achievements and lets the player
 * collect them one by one. The presenter first loads the reward state, then opens the popup; a
 * button press starts a routine that claims one reward, redraws the rows and shows what was
 * received. Rows are made from MarathonEventControl, so a request has to finish before they are
 * built.
 */
#include "network/api_except_control.h"
#include "screens/events/marathon/event_presenter.h"
#include "shared_ui/missions/achievement_popup.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_hide_guard.h"
#include "state/events/marathon_event_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int pointTextId = 7603, collectButtonTextId = 5602;

std::vector<AchievementCellView::Param> MakePointRewardRows() {
    std::vector<AchievementCellView::Param> rows;
    // The goal itself is enough: with 500 points, a reward at 500 can be collected and one at 501
    // can't. isReceive stays true after collecting as long as the points do, so isCompleted is
    // needed to tell the two states apart. The reward code travels in optionalIndex.
    for (const MarathonEventPointReward* reward : MarathonEventControl::PointRewardDisplayList)
        rows.push_back({.type = reward->Type(),
                        .name = reward->Title(),
                        .description = reward->Description(),
                        .value = MarathonEventControl::TotalPoint,
                        .valueMax = reward->ValueMax(),
                        .productParam = ProductView::Param::From(*reward->Data, reward->Data->RewardIconPath(), true),
                        .btnReceiveString = LocaleControl::GetString(collectButtonTextId, LocaleType::Button, 0),
                        .isReceive = MarathonEventControl::TotalPoint >= reward->ValueMax(),
                        .isCompleted = reward->IsCompleted,
                        .optionalIndex = reward->Data->Code()});
    return rows;
}

// Takes the answer by value, so the coroutine owns it while suspended. The indicator is released
// when the coroutine ends, before the caller opens a popup.
host::Async<int> AwaitWithLoadingIndicator(Answer<int> answer) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_return co_await answer;
}

host::Routine ClaimPointReward(Ref<AchievementPopup> popup, int16_t rewardCode) {
    PlaySound(PopupSoundType::Select);
    const int responseCode = co_await AwaitWithLoadingIndicator(MarathonEventControl::ExchangePointReward(rewardCode));
    // When the event has ended, the list is closed too, as nothing more can be collected from it.
    if (co_await NotifyIfMarathonOver(responseCode)) co_return popup->Close();
    if (responseCode != ResponseCode::OK) co_return ApiExceptControl::Except(responseCode);
    // Redraws from the updated state first, so the list is current when it appears again.
    popup->Refresh(MakePointRewardRows());
    // Held until the routine ends, so it covers the whole time the reward popups are open.
    const PopupHideGuard hideGuard(*popup);
    co_await ProvidePresenter::ShowAll("all");
}

}

host::Routine MarathonEventPointRewardPresenter::Run() {
    const int responseCode = co_await AwaitWithLoadingIndicator(MarathonEventControl::GetPointReward());
    if (co_await NotifyIfMarathonOver(responseCode)) co_return Close(true);
    // A missing event record is accepted, and the list opens with the rewards known to the
    // control.
    if (responseCode != ResponseCode::OK && responseCode != ResponseCode::NO_EVENT_RECORD_FOUND) {
        ApiExceptControl::Except(responseCode);
        co_return CloseWithoutResult();  // no result needed: closing the error message restarts the game
    }
    AchievementPopup::Param param;
    param.cellParams = MakePointRewardRows();
    co_await velmorine::Show<AchievementPopup>(param, pointTextId, [](AchievementPopup& popup) {
        // The event delivers the code as an int. ClaimPointReward() takes an int16_t, so reward
        // codes must fit into 16 bits.
        popup.BindEvent(AchievementPopup::EventType::Button,
                        [&popup](int rewardCode) { popup.Start(ClaimPointReward(&popup, int16_t(rewardCode))); });
    });
    Close(true);
}

}
