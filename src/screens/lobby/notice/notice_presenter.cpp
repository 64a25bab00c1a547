/*
 * Shows the web notice first, if there is one to show, and then the news images one after another.
 * Run() downloads each image behind a loading indicator and waits for its popup to close before it
 * goes on to the next. The popup only reports clicks through events, while the code here follows
 * links and remembers what to hide for today.
 */
#include "screens/lobby/notice/notice_presenter.h"

#include "basic/locale_control.h"
#include "host/services/web_view.h"
#include "masterdata/asset_control.h"
#include "network/network_control.h"
#include "screens/lobby/notice/notice_popup.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/lobby/message_control.h"
#include "state/lobby/notice_control.h"

namespace velmorine {
namespace {

constexpr int noticeTitleTextId = 20102030, todayTextId = 30900002;

host::Routine ShowWebNotice(std::string url) {
    // Turns the browser's close callback into something the coroutine can wait for.
    Answer<bool> isClosed;
    ViewControl::OpenWebBrowser(url, WebViewType::Greeting, 1, true,
                                [setClosed = isClosed.MakeCallback()] { setClosed(true); });
    co_await isClosed;
    co_await MessageControl::GetUnreadWebNoticeMessage();
    // The web page may have opened a popup, so wait until it is closed.
    co_await host::Until([] { return !Popup::IsShown() && !LoadingIndicator::IsActive(); });
}

void FollowLink(const std::string& link) {
    PlaySound(PopupSoundType::Select);
    // The hide count is reset only for links that open a scene, and before the link is followed.
    if (UriExecuteControl::IsOpenScene(link)) SceneControl::ReSetHideCount();
    UriExecuteControl::OpenUri(link);
}

// Takes the notice by value, so the coroutine has its own copy while the popup is open.
host::Routine ShowNoticePopup(NoticeControl::Data notice) {
    const DateTime openingDate = NoticeControl::Today();
    NoticePopup::Param param;
    param.title = LocaleControl::GetString(noticeTitleTextId), param.message = LocaleControl::GetString(todayTextId);
    param.imagePath = notice.ImageUrlPath();
    bool isTodayCheck = false;
    co_await Show<NoticePopup>(param, 0, [&](NoticePopup& popup) {
        popup.BindEvent(NoticePopup::EVENT::Today, [&isTodayCheck](double isOn) { isTodayCheck = isOn != 0; });
        popup.BindEvent(NoticePopup::EVENT::Image, [notice] {
            if (notice.IsUrl()) FollowLink(notice.data.clickUrl);
            else PlaySound(PopupSoundType::Select);
        });
    });
    // The tick counts only for the day on which the popup opened. If it opens at 23:59 and closes
    // at 00:01, the dates differ and the notice isn't hidden for the new day.
    if (isTodayCheck && openingDate == NoticeControl::Today()) notice.CloseForToday();
}

}

host::Routine NoticePresenter::Run() {
    // Skip the web page if it can't be shown in the game, because the player's browser must not open without a click.
    const std::string url = NetworkControl::manifest.WebNoticeAddress;
    if (!url.empty() && NoticeControl::IsWebNoticeAvailable() && host::Service<host::WebView>()->isInGame())
        co_await ShowWebNotice(url);
    for (const auto& notice : NoticeControl::GetList()) {
        if (!notice.IsShowAvailable()) continue;
        bool isLoaded = false;
        {
            // This block ends the indicator before the popup is shown.
            const auto loadingIndicator = LoadingIndicator::KeepVisible();
            isLoaded = co_await NoticeControl::DownloadNotice(notice);
        }
        if (!AssetControl::IsOpened) co_return CloseWithoutResult();  // the game is closing or restarting
        // A notice whose download failed is skipped, and the loop goes on with the next one.
        if (isLoaded) co_await ShowNoticePopup(notice);
    }
    Close(true);
}

}
