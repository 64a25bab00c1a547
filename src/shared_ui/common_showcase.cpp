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

template <Presenter type> void Present() { PresenterFactory::Open(type); }
template <auto& popup> void Common() { popup(); }

void Gauge() {
    GaugePopup::Param param;
    param.SetTexts(201);
    param.progressCallback = [part = 0.f](GaugePopup& popup) mutable {
        part = std::min(part + 0.004f, 1.f);
        popup.SetPercent(std::to_string(int(part * 100)) + "%");
        return part;
    };
    param.displayTerm = 5, param.tip = &V::GetLoadingTip;
    param.downloadText = LocaleControl::GetString(201, LocaleType::Button, 0);
    param.albumTitle = "First Light", param.musicTitle = "Neon Tide";
    Popup::Open("Popup_Gauge", param);
}

const struct {
    const char* name;
    void (*open)();
} popups[] = {
    {"Exit", &Present<Presenter::Exit>},
    {"Rights", &Present<Presenter::Rights>},
    {"GameSetting", &Present<Presenter::GameSetting>},
    {"ResourceDownload", &Present<Presenter::ResourceDownload>},
    {"Credit", [] { Popup::Open(CreditPopup::layout, Popup::Param()); }},
    {"Gauge", &Gauge},

    {"Debug", [] { V::OpenDebugPopup("AUDIO WARNING", "The sound device was disconnected.", "MinaAudio::Update"); }},
    {"DuplicateLogin", &Common<V::OpenDuplicateLoginPopup>},
    {"ServerMaintenance", &Common<V::OpenServerMaintenancePopup>},
    {"BanAccount", [] { V::OpenBanAccountPopup(); }},
    {"HttpError", [] { V::OpenHttpErrorPopup("503"); }},
    {"NetworkFailed", [] { V::OpenNetworkFailedPopup(-1004); }},
    {"NetworkIrreducibleFailed", [] { V::OpenNetworkIrreducibleFailedPopup(-1000); }},
    {"NetworkNotConnected", [] { V::OpenNetworkNotConnectedPopup(); }},
    {"WrongServer", [] { V::OpenWrongServerPopup(); }},

    {"AssetUpdate", &Common<V::OpenAssetUpdatePopup>},
    {"DownloadFailed", [] { V::OpenDownloadFailedPopup(); }},
    {"ResourceSize", [] { V::NoticeResourceSize(48.2f); }},
    {"NotEnoughDiskSize", [] { V::OpenNotEnoughDiskSize(48.2f); }},

    {"ShortageHeadphone", &Common<V::OpenShortageHeadphonePopup>},
    {"ShortageDiamond", &Common<V::OpenShortageDiamondPopup>},
    {"ShortageRhythmPoint", &Common<V::OpenShortageRhythmPointPopup>},
    {"ShortageRuby", &Common<V::OpenShortageRubyPopup>},
    {"ShortageQX47Ruby", &Common<V::OpenShortageQX47RubyPopup>},
    {"ShortageSapphire", &Common<V::OpenShortageSapphirePopup>},
    {"ShortageEmerald", &Common<V::OpenShortageEmeraldPopup>},
    {"InventoryShortage", &Common<V::OpenInventoryShortagePopup>},

    {"WrongAccount", &Common<V::OpenWrongAccountPopup>},
    {"NotExistAccount", &Common<V::OpenNotExistAccountPopup>},
    {"TransferLoginTooMuch", &Common<V::OpenTransferLoginTooMuch>},
    {"Permission", [] { V::PermissionUpdatePopup(AndroidPermission::WRITE_EXTERNAL_STORAGE); }},
    {"Refund", [] { V::OpenRefundPopup(); }},
    {"Transfer", [] { CoroutineTaskManager::AddTask(AccountSettings::Transfer()); }},
    {"SelectLanguage", [] { CoroutineTaskManager::AddTask(AccountSettings::ChangeLanguage()); }},
    {"Diamonds", [] { CoroutineTaskManager::AddTask(Support::ShowDiamonds()); }},

    {"AdError", &Common<V::OpenAdErrorPopup>},
    {"RaffleEventComplete", &Common<V::OpenRaffleEventCompletePopup>},
    {"RankingEventNoOpen", &Common<V::OpenRankingEventNoOpenPopup>},
    {"MarathonEventDetail", &Common<V::OpenMarathonEventDetailPopup>},
    {"MarathonEventExchange", &Common<V::OpenMarathonEventExchangeItemCompletePopup>},
    {"MarathonEventOutOfTerm", &Common<V::OpenMarathonEventOutOfTermPopup>},
};

}

void ShowCommonPopups() {
    for (auto& popup : popups) Showcase::AddPopup(popup.name, popup.open);
}

}
