#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "shared_ui/credits/credit_popup.h"
#include "shared_ui/settings/account_settings.h"
#include "shared_ui/settings/support.h"
#include "shared_ui/view_control.h"
#include "shell/popup/gauge_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

#include <algorithm>

namespace velmorine {
namespace {

using V = ViewControl;
using Presenter = PresenterFactory::Type;

template <Presenter type> void OpenPresenter() { PresenterFactory::Open(type); }
template <auto& popup> void OpenCommonPopup() { popup(); }

void OpenDownloadPopup() {
    constexpr int downloadTexts = 201;
    GaugePopup::Param param;
    param.SetTexts(downloadTexts);
    param.progressCallback = [progress = 0.f](GaugePopup& popup) mutable {
        progress = std::min(progress + 0.004f, 1.f);
        popup.SetPercent(std::to_string(int(progress * 100)) + "%");
        return progress;
    };
    param.displayTerm = 5, param.tip = &V::GetLoadingTip;
    param.downloadText = LocaleControl::GetString(downloadTexts, LocaleType::Button, 0);
    param.albumTitle = "First Light", param.musicTitle = "Neon Tide";
    Popup::Open("Popup_Gauge", param);
}

const struct {
    const char* name;
    void (*open)();
} popups[] = {
    {"Exit", &OpenPresenter<Presenter::Exit>},
    {"Rights", &OpenPresenter<Presenter::Rights>},
    {"GameSetting", &OpenPresenter<Presenter::GameSetting>},
    {"ResourceDownload", &OpenPresenter<Presenter::ResourceDownload>},
    {"Credit", [] { Popup::Open(CreditPopup::layout, Popup::Param()); }},
    {"Gauge", &OpenDownloadPopup},

    {"Debug", [] { V::OpenDebugPopup("AUDIO WARNING", "The sound device was disconnected.", "MinaAudio::Update"); }},
    {"DuplicateLogin", &OpenCommonPopup<V::OpenDuplicateLoginPopup>},
    {"ServerMaintenance", &OpenCommonPopup<V::OpenServerMaintenancePopup>},
    {"BanAccount", [] { V::OpenBanAccountPopup(); }},
    {"HttpError", [] { V::OpenHttpErrorPopup("503"); }},
    {"NetworkFailed", [] { V::OpenNetworkFailedPopup(-1004); }},
    {"NetworkIrreducibleFailed", [] { V::OpenNetworkIrreducibleFailedPopup(-1000); }},
    {"NetworkNotConnected", [] { V::OpenNetworkNotConnectedPopup(); }},
    {"WrongServer", [] { V::OpenWrongServerPopup(); }},

    {"AssetUpdate", &OpenCommonPopup<V::OpenAssetUpdatePopup>},
    {"DownloadFailed", [] { V::OpenDownloadFailedPopup(); }},
    {"ResourceSize", [] { V::NoticeResourceSize(48.2f); }},
    {"NotEnoughDiskSize", [] { V::OpenNotEnoughDiskSize(48.2f); }},

    {"ShortageHeadphone", &OpenCommonPopup<V::OpenShortageHeadphonePopup>},
    {"ShortageDiamond", &OpenCommonPopup<V::OpenShortageDiamondPopup>},
    {"ShortageRhythmPoint", &OpenCommonPopup<V::OpenShortageRhythmPointPopup>},
    {"ShortageRuby", &OpenCommonPopup<V::OpenShortageRubyPopup>},
    {"ShortageQX47Ruby", &OpenCommonPopup<V::OpenShortageQX47RubyPopup>},
    {"ShortageSapphire", &OpenCommonPopup<V::OpenShortageSapphirePopup>},
    {"ShortageEmerald", &OpenCommonPopup<V::OpenShortageEmeraldPopup>},
    {"InventoryShortage", &OpenCommonPopup<V::OpenInventoryShortagePopup>},

    {"WrongAccount", &OpenCommonPopup<V::OpenWrongAccountPopup>},
    {"NotExistAccount", &OpenCommonPopup<V::OpenNotExistAccountPopup>},
    {"TransferLoginTooMuch", &OpenCommonPopup<V::OpenTransferLoginTooMuch>},
    {"Permission", [] { V::PermissionUpdatePopup(AndroidPermission::WRITE_EXTERNAL_STORAGE); }},
    {"Refund", [] { V::OpenRefundPopup(); }},
    {"Transfer", [] { CoroutineTaskManager::AddTask(AccountSettings::Transfer()); }},
    {"SelectLanguage", [] { CoroutineTaskManager::AddTask(AccountSettings::ChangeLanguage()); }},
    {"Diamonds", [] { CoroutineTaskManager::AddTask(Support::ShowDiamonds()); }},

    {"AdError", &OpenCommonPopup<V::OpenAdErrorPopup>},
    {"RaffleEventComplete", &OpenCommonPopup<V::OpenRaffleEventCompletePopup>},
    {"RankingEventNoOpen", &OpenCommonPopup<V::OpenRankingEventNoOpenPopup>},
    {"MarathonEventDetail", &OpenCommonPopup<V::OpenMarathonEventDetailPopup>},
    {"MarathonEventExchange", &OpenCommonPopup<V::OpenMarathonEventExchangeItemCompletePopup>},
    {"MarathonEventOutOfTerm", &OpenCommonPopup<V::OpenMarathonEventOutOfTermPopup>},
};

}

void ShowCommonPopups() {
    for (auto& popup : popups) Showcase::AddPopup(popup.name, popup.open);
}

}
