/*
 * Translates server errors into popups and reports the player's answer to the network code. The
 * handler placed in ErrorUi::show runs each error in its own task, so the caller isn't blocked
 * while a popup is open. ShowTrouble chooses the popup, with separate helpers for a missing answer
 * and for the maintenance page.
 */
#include "shared_ui/server_trouble.h"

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

// Opens the maintenance web page. If there is none, or it opens in an external browser, a popup explains the situation
// first.
static Answer<bool> OpenMaintenancePage(const std::string& address) {
    // Both copies of this answer, the returned one and the callback in the task, refer to the same
    // result, so the caller can wait for it.
    Answer<bool> isClosed;
    // The task keeps its own copy of `address`, since the parameter is a reference that may end
    // before the task does.
    CoroutineTaskManager::AddTask([address, setDone = isClosed.MakeCallback()]() -> host::Routine {
        const bool isPage = DeepLink(CheckUri::ToURI(address)).IsWebPage();
        // The page opens without a popup only if the address is a web page and the web view runs
        // inside the game.
        if (!isPage || !host::Service<host::WebView>()->isInGame()) co_await ViewControl::OpenServerMaintenancePopup();
        // Completes the answer with false, so the handler reports `isOk` as false after the
        // maintenance page.
        ViewControl::OpenWebBrowser(address, WebViewType::Basic, 0.5f, true, [setDone] { setDone(false); });
    });
    return isClosed;
}

// If the game's own server can't open its database because the data folder isn't writable or the disk is full, the
// popup names that folder.
static Answer<bool> ShowNoResponsePopup(int code) {
    // A non-zero error code counts as true, so the folder popup appears only when the write check
    // fails. Other codes skip the check altogether.
    if (code == ResponseCode::COULD_NOT_OPEN_DB_CONNECTION)
        if (const std::error_code error = io::Storage::CheckWritable(Folders::persistent))
            return ViewControl::OpenFolderNotWritablePopup(error);
    return ViewControl::OpenNetworkFailedPopup(code);
}

// Returns the chosen popup's answer without waiting for it; the handler below does the waiting.
static Answer<bool> ShowTrouble(ServerError trouble, const std::string& detail) {
    using V = ViewControl;
    switch (trouble) {
        case ServerError::BANNED: return V::OpenBanAccountPopup();
        case ServerError::SIGNED_IN_ELSEWHERE: return V::OpenDuplicateLoginPopup();
        // A `detail` of "12" gives code 12, while an empty or non-numeric one gives 0.
        case ServerError::NO_ANSWER: return ShowNoResponsePopup(ParseInteger(detail).value_or(0));
        case ServerError::HTTP_ERROR: return V::OpenHttpErrorPopup(detail);
        case ServerError::OLD_CLIENT: return V::OpenClientUpdatedPopup();
        case ServerError::OLD_ASSETS: return V::OpenAssetUpdatePopup();
        case ServerError::MAINTENANCE: return V::OpenServerMaintenancePopup();
        case ServerError::FAILED: return V::OpenNetworkIrreducibleFailedPopup(ParseInteger(detail).value_or(0));
        case ServerError::WRONG_SERVER: return V::OpenWrongServerPopup();
        // Handled after the switch, because here `detail` holds an address and not a code.
        case ServerError::MAINTENANCE_PAGE: break;
    }
    return OpenMaintenancePage(detail);
}

void ShowServerErrorsInPopups() {
    ErrorUi::show = [](ServerError trouble, const std::string& detail, std::function<void(bool isOk)> onClosed) {
        // Copies all three arguments into the task, which goes on after the handler has returned.
        // The callback runs once the popup's answer arrives.
        CoroutineTaskManager::AddTask([=]() -> host::Routine { onClosed(co_await ShowTrouble(trouble, detail)); });
    };
}

}
