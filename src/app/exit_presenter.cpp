/*
 * Shows the exit popup with a banner for the player's language, and quits the game if the player
 * confirms. Run() loads the banner, then waits for the popup's result; tapping the banner
 * meanwhile starts a separate routine that opens a web page.
 */
#include "app/exit_presenter.h"

#include "basic/config_control.h"
#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/uri.h"
#include "masterdata/preload_control.h"
#include "masterdata/tables/extra_resources.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/wait.h"
#include "shell/popup/exit_popup.h"
#include "shell/system_control.h"
#include "shell/tracking_control.h"

namespace velmorine {

static WWWFile::DownloadPath BannerPath() {
    using enum ExtraResourceCodes;
    const Language language = LocaleControl::LanguageBuiltInType();
    return ExtraResourceDataWrapper::GetPath(language == Language::Korean     ? EXIT_POPUP_BANNER_IMAGE_KOR
                                             : language == Language::Japanese ? EXIT_POPUP_BANNER_IMAGE_JAP
                                                                              : EXIT_POPUP_BANNER_IMAGE_ENG);
}

static host::Routine OpenBannerLink() {
    const Language language = LocaleControl::LanguageBuiltInType();
    const bool usesTwitter = language == Language::Korean || language == Language::Japanese;
    const std::string url = ConfigControl::GetSafe(
        "", usesTwitter ? GameConfig::VELMORINE_KLQ_TWITTER : GameConfig::VELMORINE_KLQ_TAIWAN_FACEBOOK);
    // Without a link, the tap is neither tracked nor answered.
    if (url.empty()) co_return;
    // Stays visible until this routine ends, so also during the wait below.
    auto loadingIndicator = LoadingIndicator::KeepVisible();
    TrackingControl::TrackEvent("07_popup", "Popup_Exit", "ImageClick", "", 1);
    co_await Wait::BlockTouches(0.5f);
    host::Device::OpenUrl(CheckUri::ToURI(url));
}

host::Routine ExitPresenter::Run() {
    constexpr int quitTextId = 23;
    ExitPopup::Param param;
    param.imagePath = BannerPath();
    {
        // The block ends the loading indicator before the popup appears.
        auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await PreloadControl::PreloadTexture(param.imagePath);
    }
    const auto result = co_await Show<ExitPopup>(param, quitTextId, [](ExitPopup& popup) {
        // The callback can't wait for a routine itself, so it hands it to the task manager, and
        // the popup remains open.
        popup.BindEvent(ExitPopup::EVENT::Image, [] { CoroutineTaskManager::AddTask(OpenBannerLink()); });
    });
    if (result.isOk) SystemControl::Quit();
    // Runs for either answer and passes it on.
    Close(result.isOk);
}

}
