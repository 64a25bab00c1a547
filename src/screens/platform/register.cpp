/*
 * Connects the ad popup and the login bonus to the rest of the program. RegisterPlatformScreens
 * just stores types and callbacks; the two coroutines above it run later, one to claim the bonus
 * and the other to show the outcome.
 */
#include "screens/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/platform/ad_popup.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"
#include "state/platform/ad_control.h"
#include "state/platform/login_bonus.h"
#include "state/platform/placements.h"
#include "wire/response_code.h"

namespace velmorine {

// Returns true if the response code has been dealt with here, after the player has finished with
// the popups. For other codes it returns false, so that the caller can tell that nothing was
// shown.
static host::Async<bool> TryShowLoginBonusResult(int responseCode) {
    constexpr int alreadyClaimedTextId = 7002, wrongDateTextId = 7003;
    LoadingIndicator::Complete();  // hides the lobby's loading indicator, which would cover the popups
    if (responseCode == ResponseCode::OK) co_await ProvidePresenter::ShowAll("tapjoyReward");
    else if (responseCode == ResponseCode::REWARD_RECEIVED)
        co_await CommonPopup{"Popup_Exception_1Btn", alreadyClaimedTextId}();
    else if (responseCode == ResponseCode::DATE_MISMATCH)
        co_await CommonPopup{"Popup_Exception_1Btn", wrongDateTextId}();
    else co_return false;
    co_return true;
}

// `onComplete` is taken by value so that it survives the wait. It is called without looking at the
// outcome of the request.
static host::Routine ClaimLoginBonus(std::function<void()> onComplete) {
    co_await TapJoyLoginBonusControl::OnRewardRequest();
    onComplete();
}

void RegisterPlatformScreens() {
    host::Register<ADPopup>("ADPopup");
    PresenterFactory::Register<ADPresenter>(PresenterFactory::Type::AD);
    TapJoyLoginBonusControl::showResult = &TryShowLoginBonusResult;
    Placements::rewardHandlers[TapJoyLoginBonusControl::TapJoyLoginBonusName] = [](auto onComplete) {
        CoroutineTaskManager::AddTask(ClaimLoginBonus(std::move(onComplete)));
    };
    Showcase::AddPopup("AD", [] { PresenterFactory::Open(PresenterFactory::Type::AD, ADParam{ADType::DIAMOND1}); });
}

}
