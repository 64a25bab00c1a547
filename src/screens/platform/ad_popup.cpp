/*
 * Shows a popup while a rewarded ad plays and enables its OK button once the ad has been watched.
 * The watching routine and the popup share one flag: the routine sets it, and OnProgress polls it
 * through `isSetOn`. When the popup closes, the presenter passes on its `isOk`.
 */
#include "screens/platform/ad_popup.h"

#include "basic/locale_control.h"
#include "host/services/rewarded_ads.h"
#include "shell/time_control.h"
#include "state/platform/ad_control.h"

namespace velmorine {

static bool GivesDiamonds(ADType type) { return type == ADType::DIAMOND1 || type == ADType::DIAMOND2; }

void ADPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    btnOk->SetUsable(param.isOkEnable);
    diamonds->SetActive(GivesDiamonds(param.type));
    // If the button is usable from the start, `isSetOn` isn't called and may be left empty.
    if (!param.isOkEnable) Start(OnProgress());
}

host::Routine ADPopup::OnProgress() {
    const auto& param = GetParam<Param>();
    for (size_t i = 0; !param.isSetOn(); ++i) {
        // With three entries, steps 0, 1, 2 and 3 show entries 0, 1, 2 and 0. The check for an
        // empty list also prevents a remainder by zero.
        btnOk->SetText(param.loadingText +
                       (param.pointText.empty() ? "" : param.pointText[i % param.pointText.size()]));
        co_await host::Seconds(param.pointChangeTime);
    }
    btnOk->SetText(param.completeText);
    btnOk->SetUsable(true);
}

static const std::string& GetAdMessage(ADType type) {
    constexpr std::pair<ADType, int> messageTextIds[] = {{ADType::DIAMOND1, 20403198},
                                                         {ADType::SCHEDULE, 20403199},
                                                         {ADType::GAME_REWARD, 20403200},
                                                         {ADType::DIAMOND2, 20403201}};
    // Static because the function returns a reference, which must stay valid after the return.
    static const std::string noMessage;
    for (auto& [adType, messageTextId] : messageTextIds)
        if (adType == type) return LocaleControl::GetString(messageTextId);
    return noMessage;
}

host::Routine ADPresenter::Run() {
    constexpr int advertisementTextId = 6079, loadingTextId = 20403218, cancelTextId = 20404002;
    const ADType type = GetParam<ADParam>().type;
    // Shared ownership keeps the flag alive for both the popup's `isSetOn` and the watching
    // routine, whichever ends last.
    const auto isWatched = std::make_shared<bool>(false);
    ADPopup::Param param;
    param.type = type, param.message = GetAdMessage(type);
    param.title = LocaleControl::GetString(advertisementTextId, LocaleType::Title, 0);
    param.loadingText = LocaleControl::GetString(loadingTextId);
    param.btnOkText = param.loadingText, param.btnCancelText = LocaleControl::GetString(cancelTextId);
    param.completeText = LocaleControl::GetString(advertisementTextId, LocaleType::Button, 0);
    param.isSetOn = [isWatched] { return *isWatched; };
    const auto startWatching = [isWatched](ADPopup& popup) {
        // The pointer is passed as a parameter because a coroutine copies its parameters into its
        // frame. A capture would be destroyed with this temporary lambda while the routine is
        // still waiting.
        popup.Start([](std::shared_ptr<bool> isWatched) -> host::Routine {
            while (!(*isWatched = co_await host::Service<host::RewardedAds>()->Watch()))
                co_await host::Seconds(2);  // the player hasn't watched the whole ad, so try again
        }(isWatched));
    };
    const bool isOk = (co_await Show<ADPopup>(std::move(param), 0, startWatching)).isOk;
    const ADControl::Data* advertisement = ADControl::GetData(type);
    if (!isOk && advertisement && GivesDiamonds(type)) advertisement->SetLastOpenTime(TimeControl::CurrentTime());
    Close(isOk);
}

}
