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

// If there is no web page, or if it opens in the player's browser, a popup in the game first explains the reason.
static Answer<bool> LeadToPage(const std::string& address) {
    Answer<bool> isRead;
    CoroutineTaskManager::AddTask([address, take = isRead.Taker()]() -> host::Routine {
        const bool isPage = DeepLink(CheckUri::ToURI(address)).IsWebPage();
        if (!isPage || !host::Service<host::WebView>()->isInGame()) co_await ViewControl::OpenServerMaintenancePopup();
        ViewControl::OpenWebBrowser(address, WebViewType::Basic, 0.5f, true, [take] { take(false); });
    });
    return isRead;
}

// The server inside the game can't open its database if the player's folder isn't writable. In that case, the popup
// says so.
static Answer<bool> TellThatNoAnswerCame(int code) {
    if (code == ResponseCode::COULD_NOT_OPEN_DB_CONNECTION)
        if (const std::error_code fault = io::Storage::CheckWritable(Folders::persistent))
            return ViewControl::OpenNothingIsSavedPopup(fault);
    return ViewControl::OpenNetworkFailedPopup(code);
}

static Answer<bool> Tell(ServerTrouble what, const std::string& detail) {
    using V = ViewControl;
    switch (what) {
        case ServerTrouble::BANNED: return V::OpenBanAccountPopup();
        case ServerTrouble::SIGNED_IN_ELSEWHERE: return V::OpenDuplicateLoginPopup();
        case ServerTrouble::NO_ANSWER: return TellThatNoAnswerCame(ParseInteger(detail).value_or(0));
        case ServerTrouble::HTTP_ERROR: return V::OpenHttpErrorPopup(detail);
        case ServerTrouble::OLD_CLIENT: return V::OpenClientUpdatedPopup();
        case ServerTrouble::OLD_ASSETS: return V::OpenAssetUpdatePopup();
        case ServerTrouble::MAINTENANCE: return V::OpenServerMaintenancePopup();
        case ServerTrouble::FAILED: return V::OpenNetworkIrreducibleFailedPopup(ParseInteger(detail).value_or(0));
        case ServerTrouble::WRONG_SERVER: return V::OpenWrongServerPopup();
        case ServerTrouble::MAINTENANCE_PAGE: break;
    }
    return LeadToPage(detail);
}

void TellServerTroubles() {
    ErrorUi::show = [](ServerTrouble what, const std::string& detail, std::function<void(bool isOk)> closed) {
        CoroutineTaskManager::AddTask([=]() -> host::Routine { closed(co_await Tell(what, detail)); });
    };
}

}
