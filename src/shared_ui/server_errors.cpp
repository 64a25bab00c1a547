/*
 * Connects the network layer's error hook to the game's popups. The installed handler starts a
 * task that picks a popup for the error, waits for its answer and passes that answer to the
 * network layer's callback. The meaning of `detail` depends on the error: a number, a text for the
 * HTTP popup or the address of the maintenance page.
 */
#include "shared_ui/server_errors.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/text/parse_integer.h"
#include "host/services/web_view.h"
#include "network/error_ui.h"
#include "shared_ui/links/deep_link.h"
#include "shared_ui/view_control.h"
#include "wire/response_code.h"

namespace velmorine {

// Opens the maintenance web page. If it can't open inside the game, a popup announces the maintenance first.
static Answer<bool> OpenMaintenancePage(const std::string& address) {
    // Returned at once, while the task below is still running; the callback completes it later.
    Answer<bool> isOk;
    // `address` is copied because the coroutine can outlive this call and the string it refers to.
    CoroutineTaskManager::AddTask([address, setIsOk = isOk.MakeCallback()]() -> host::Routine {
        const bool isWebPage = DeepLink(CheckUri::ToURI(address)).IsWebPage();
        // Waits for the popup to close, so the page doesn't open until the player has seen the
        // announcement.
        if (!isWebPage || !host::Service<host::WebView>()->isInGame())
            co_await ViewControl::OpenServerMaintenancePopup();
        constexpr float delaySeconds = 0.5f;
        // This answer only ever completes with false, which finally reaches `onClosed` as `isOk`.
        ViewControl::OpenWebBrowser(address, WebViewType::Basic, delaySeconds, /*useIndicator=*/true,
                                    [setIsOk] { setIsOk(false); });
    });
    return isOk;
}

// Names the data folder in the popup if the server can't access its database and the game can't write to that folder.
static Answer<bool> ShowNoResponsePopup(int errorCode) {
    // The folder is checked only for this error code. If the check finds no problem, the ordinary
    // network popup below is shown with the code.
    if (errorCode == ResponseCode::COULD_NOT_OPEN_DB_CONNECTION)
        if (const std::error_code error = io::Storage::CheckAllWritable(Folders::persistent))
            return ViewControl::OpenFolderNotWritablePopup(error);
    return ViewControl::OpenNetworkFailedPopup(errorCode);
}

static Answer<bool> ShowServerError(ServerError error, const std::string& detail) {
    switch (error) {
        case ServerError::BANNED: return ViewControl::OpenBanAccountPopup();
        case ServerError::SIGNED_IN_ELSEWHERE: return ViewControl::OpenDuplicateLoginPopup();
        // Here `detail` is a decimal error code; text that can't be parsed becomes 0.
        case ServerError::NO_RESPONSE: return ShowNoResponsePopup(ParseInteger(detail).value_or(0));
        case ServerError::HTTP_ERROR: return ViewControl::OpenHttpErrorPopup(detail);
        case ServerError::OLD_CLIENT: return ViewControl::OpenClientUpdatedPopup();
        case ServerError::OLD_ASSETS: return ViewControl::OpenAssetUpdatePopup();
        case ServerError::MAINTENANCE: return ViewControl::OpenServerMaintenancePopup();
        case ServerError::FAILED:
            return ViewControl::OpenNetworkIrreducibleFailedPopup(ParseInteger(detail).value_or(0));
        case ServerError::WRONG_SERVER: return ViewControl::OpenWrongServerPopup();
        // Leaves the switch for the return below, where `detail` is the page's address.
        case ServerError::MAINTENANCE_PAGE: break;
    }
    return OpenMaintenancePage(detail);
}

void ShowServerErrorsInPopups() {
    // Replaces whatever handler was set before.
    ErrorUi::show = [](ServerError error, const std::string& detail, std::function<void(bool isOk)> onClosed) {
        // Captures by value because `detail` and `onClosed` must last until the popup has closed.
        // `onClosed` must not be empty, since calling an empty std::function throws an exception.
        CoroutineTaskManager::AddTask([=]() -> host::Routine { onClosed(co_await ShowServerError(error, detail)); });
    };
}

}
