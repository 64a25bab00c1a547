/*
 * Makes the shared popups available in the showcase under short names, so that they can be opened
 * without the situation that normally triggers them. A table pairs each name with a plain function
 * that supplies sample arguments where they are needed, and AddCommonPopupsToShowcase registers
 * the whole table. Answers from the popups are ignored.
 */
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

using Presenter = PresenterFactory::Type;

// The type is a template argument rather than a parameter, so each instance is a function without
// arguments whose address fits the table.
template <Presenter type> void OpenPresenter() { PresenterFactory::Open(type); }
// Takes the popup constant itself as a template argument, which works because it is a static
// object, and opens it through its call operator. Popups that are functions return an
// Answer<bool>, so their addresses don't fit the table, and lambdas wrap them instead.
template <auto& popup> void OpenCommonPopup() { popup(); }

void OpenDownloadPopup() {
    constexpr int downloadTextId = 201;
    GaugePopup::Param param;
    param.SetTexts(downloadTextId);
    // Simulates a download. The lambda is mutable because it keeps its own progress between calls,
    // starting from 0 each time the popup is opened.
    param.progressCallback = [progress = 0.f](GaugePopup& popup) mutable {
        // Each call adds 0.4%, so it takes about 250 calls to finish. The limit makes the last
        // value exactly 1, which shows as "100%"; before that, int() rounds down, so three calls
        // (1.2%) show "1%".
        progress = std::min(progress + 0.004f, 1.f);
        popup.SetPercent(std::to_string(int(progress * 100)) + "%");
        return progress;
    };
    param.displayTerm = 5, param.tip = &ViewControl::GetLoadingTip;
    param.downloadText = LocaleControl::GetString(downloadTextId, LocaleType::Button, 0);
    param.albumTitle = "First Light", param.musicTitle = "Neon Tide";
    Popup::Open("Popup_Gauge", param);
}

// The lambdas can't capture anything, since `open` is a bare function pointer. Entries that are
// coroutines are handed to CoroutineTaskManager, which runs them. The popups are the real ones,
// with their side effects: NetworkIrreducibleFailed also sends a crash report, and Refund shows
// the current account's code and diamonds.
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

    {"Debug",
     [] { ViewControl::OpenDebugPopup("AUDIO WARNING", "The sound device was disconnected.", "MinaAudio::Update"); }},
    {"DuplicateLogin", &OpenCommonPopup<ViewControl::OpenDuplicateLoginPopup>},
    {"ServerMaintenance", &OpenCommonPopup<ViewControl::OpenServerMaintenancePopup>},
    {"BanAccount", [] { ViewControl::OpenBanAccountPopup(); }},
    {"HttpError", [] { ViewControl::OpenHttpErrorPopup("503"); }},
    {"NetworkFailed", [] { ViewControl::OpenNetworkFailedPopup(-1004); }},
    {"NetworkIrreducibleFailed", [] { ViewControl::OpenNetworkIrreducibleFailedPopup(-1000); }},
    {"NetworkNotConnected", [] { ViewControl::OpenNetworkNotConnectedPopup(); }},
    {"WrongServer", [] { ViewControl::OpenWrongServerPopup(); }},

    {"AssetUpdate", &OpenCommonPopup<ViewControl::OpenAssetUpdatePopup>},
    {"DownloadFailed", [] { ViewControl::OpenDownloadFailedPopup(); }},
    {"ResourceSize", [] { ViewControl::NoticeResourceSize(48.2f); }},
    {"NotEnoughDiskSize", [] { ViewControl::OpenNotEnoughDiskSize(48.2f); }},

    {"ShortageHeadphone", &OpenCommonPopup<ViewControl::OpenShortageHeadphonePopup>},
    {"ShortageDiamond", &OpenCommonPopup<ViewControl::OpenShortageDiamondPopup>},
    {"ShortageRhythmPoint", &OpenCommonPopup<ViewControl::OpenShortageRhythmPointPopup>},
    {"ShortageRuby", &OpenCommonPopup<ViewControl::OpenShortageRubyPopup>},
    {"ShortageQX47Ruby", &OpenCommonPopup<ViewControl::OpenShortageQX47RubyPopup>},
    {"ShortageSapphire", &OpenCommonPopup<ViewControl::OpenShortageSapphirePopup>},
    {"ShortageEmerald", &OpenCommonPopup<ViewControl::OpenShortageEmeraldPopup>},
    {"InventoryShortage", &OpenCommonPopup<ViewControl::OpenInventoryShortagePopup>},

    {"WrongAccount", &OpenCommonPopup<ViewControl::OpenWrongAccountPopup>},
    {"NotExistAccount", &OpenCommonPopup<ViewControl::OpenNotExistAccountPopup>},
    {"TransferLoginTooMuch", &OpenCommonPopup<ViewControl::OpenTransferLoginTooMuch>},
    {"Permission", [] { ViewControl::PermissionUpdatePopup(AndroidPermission::WRITE_EXTERNAL_STORAGE); }},
    {"Refund", [] { ViewControl::OpenRefundPopup(); }},
    {"Transfer", [] { CoroutineTaskManager::AddTask(AccountSettings::Transfer()); }},
    {"SelectLanguage", [] { CoroutineTaskManager::AddTask(AccountSettings::ChangeLanguage()); }},
    {"Diamonds", [] { CoroutineTaskManager::AddTask(Support::ShowDiamondBalance()); }},

    {"AdError", &OpenCommonPopup<ViewControl::OpenAdErrorPopup>},
    {"RaffleEventComplete", &OpenCommonPopup<ViewControl::OpenRaffleEventCompletePopup>},
    {"RankingEventNoOpen", &OpenCommonPopup<ViewControl::OpenRankingEventNoOpenPopup>},
    {"MarathonEventDetail", &OpenCommonPopup<ViewControl::OpenMarathonEventDetailPopup>},
    {"MarathonEventExchange", &OpenCommonPopup<ViewControl::OpenMarathonEventExchangeItemCompletePopup>},
    {"MarathonEventOutOfTerm", &OpenCommonPopup<ViewControl::OpenMarathonEventOutOfTermPopup>},
};

}

void AddCommonPopupsToShowcase() {
    // A new entry in the table is registered without any change here. Its name must be unique
    // enough to recognize in the showcase.
    for (auto& popup : popups) Showcase::AddPopup(popup.name, popup.open);
}

}
