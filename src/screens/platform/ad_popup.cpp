#include "screens/platform/ad_popup.h"

#include "basic/locale_control.h"
#include "host/services/rewarded_ads.h"
#include "shell/time_control.h"
#include "state/platform/ad_control.h"

namespace velmorine {

static bool BringsDiamonds(ADType type) { return type == ADType::DIAMOND1 || type == ADType::DIAMOND2; }

void ADPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    btnOk->SetUsable(param.isOkEnable);
    diamonds->SetActive(BringsDiamonds(param.type));
    if (!param.isOkEnable) Start(OnProgress());
}

host::Routine ADPopup::OnProgress() {
    const auto& param = GetParam<Param>();
    for (size_t i = 0; !param.isSetOn(); ++i) {
        btnOk->SetText(param.loadingText +
                       (param.pointText.empty() ? "" : param.pointText[i % param.pointText.size()]));
        co_await host::Seconds(param.pointChangeTime);
    }
    btnOk->SetText(param.completeText);
    btnOk->SetUsable(true);
}

static const std::string& MessageOf(ADType type) {
    constexpr std::pair<ADType, int> texts[] = {{ADType::DIAMOND1, 20403198},
                                                {ADType::SCHEDULE, 20403199},
                                                {ADType::GAME_REWARD, 20403200},
                                                {ADType::DIAMOND2, 20403201}};
    static const std::string none;
    for (auto& [of, text] : texts)
        if (of == type) return LocaleControl::GetString(text);
    return none;
}

host::Routine ADPresenter::Run() {
    constexpr int texts = 6079, loading = 20403218, cancel = 20404002;
    const ADType type = GetParam<ADParam>().type;
    const auto isWatched = std::make_shared<bool>(false);
    ADPopup::Param param;
    param.type = type, param.message = MessageOf(type);
    param.title = LocaleControl::GetString(texts, LocaleType::Title, 0);
    param.loadingText = LocaleControl::GetString(loading);
    param.btnOkText = param.loadingText, param.btnCancelText = LocaleControl::GetString(cancel);
    param.completeText = LocaleControl::GetString(texts, LocaleType::Button, 0);
    param.isSetOn = [isWatched] { return *isWatched; };
    const auto watch = [isWatched](ADPopup& popup) {
        popup.Start([](std::shared_ptr<bool> isWatched) -> host::Routine {
            while (!(*isWatched = co_await host::Service<host::RewardedAds>()->Watch()))
                co_await host::Seconds(2);  // no advertisement was available, or it was interrupted
        }(isWatched));
    };
    const bool isOk = (co_await Show<ADPopup>(std::move(param), 0, watch)).isOk;
    const ADControl::Data* slot = ADControl::GetData(type);
    if (!isOk && slot && BringsDiamonds(type)) slot->SetLastOpenTime(TimeControl::CurrentTime());
    Close(isOk);
}

}
