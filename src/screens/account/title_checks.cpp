/*
 * Decides whether the title screen may go on. Both checks are coroutines that return true to
 * continue. Otherwise they show a popup or page, arrange for the game to restart or quit, and
 * return false. CheckPermission depends on the refund address in the manifest, CheckNetwork on the
 * data folder and the server state.
 */
#include "screens/account/title_checks.h"

#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/text/replace_all.h"
#include "network/error_ui.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "wire/response_code.h"

namespace velmorine {

// Only an empty refund address lets the player continue. With an address, every path returns
// false, even after a successful request.
host::Async<bool> TitleChecks::CheckPermission() {
    const std::string refundUrl = NetworkControl::manifest.RefundAddress, accountCode = LoginControl::AccountCode;
    if (refundUrl.empty()) co_return true;
    // Without an account code, the paid diamonds aren't requested, and the page is opened with
    // "nil" in place of the code.
    if (accountCode.empty()) {
        co_await ViewControl::OpenRefundPopup();
        host::Device::OpenUrl(ReplaceAll(refundUrl, "XXXUSERCODEXXX", "nil"));
        Restart::Open();
        co_return false;
    }
    int responseCode = 0;
    {
        // The inner block ends the life of the indicator before one of the popups below opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await LoginControl::GetPaidDiamond();
    }
    if (responseCode != ResponseCode::OK) {
        // The popup's answer chooses between a restart (true) and quitting (false).
        if (co_await ViewControl::OpenNetworkNotConnectedPopup()) Restart::Open();
        else SystemControl::Quit();
        co_return false;
    }
    co_await ViewControl::OpenRefundPopup();
    const std::string diamonds = std::to_string(LoginControl::LocalPaidDiamond);
    // The inner call fills in the account code and the outer one the number of diamonds. The
    // restart is passed as a callback instead of being called here.
    UriExecuteControl::OpenUri(
        ReplaceAll(ReplaceAll(refundUrl, "XXXUSERCODEXXX", accountCode), "XXXdiamondXXX", diamonds), {},
        [] { Restart::Open(); });
    co_return false;
}

host::Async<bool> TitleChecks::CheckNetwork() {
    // Check the data folder first. If it isn't writable, the game's own server fails, too, and its error would hide the
    // actual cause.
    const bool isOnline = NetworkControl::State == ServerState::Online;
    // An error_code counts as true if it holds an error, so this branch runs when the check fails.
    // Which check is used depends on whether the server is online.
    if (const std::error_code error = isOnline ? io::Storage::CheckWritable(Folders::persistent)
                                               : io::Storage::CheckAllWritable(Folders::persistent)) {
        co_await ViewControl::OpenFolderNotWritablePopup(error);
        Restart::Open();
        co_return false;
    }
    const std::string& noticeUrl = NetworkControl::manifest.NoticeAddress;
    bool shouldQuit = false;
    // Online and Updated return directly. The other cases break and reach the choice between
    // quitting and restarting at the end.
    switch (NetworkControl::State) {
        case ServerState::Online: co_return true;
        case ServerState::Unknown:
            co_await ViewControl::OpenDebugPopup("CLIENT ERROR", "SERVER_STATE.Unknwon", "Title Scene");
            break;
        case ServerState::Maintenance:
            if (noticeUrl.empty()) {
                co_await ViewControl::OpenServerMaintenancePopup();
            } else {
                // The page reports its end through a callback, and Answer lets the coroutine wait
                // for that. Without the wait, the game would quit as soon as the page was
                // requested.
                Answer<bool> isPageClosed;
                ErrorUi::show(ServerError::MAINTENANCE_PAGE, noticeUrl, isPageClosed.MakeCallback());
                co_await isPageClosed;
                shouldQuit = true;
            }
            break;
        case ServerState::Updated:
            co_await ViewControl::OpenClientUpdatedPopup();  // this also quits the game
            co_return false;
        case ServerState::TimeOut:
        case ServerState::Error:
            co_await ViewControl::OpenNetworkIrreducibleFailedPopup(NetworkControl::ServerStateErrCode);
            break;
        case ServerState::Failed: {
            constexpr int serverErrorTextId = 10100007;
            constexpr CommonPopup serverErrorPopup{"Popup_Exception_1Btn", serverErrorTextId, CommonPopup::Urgent};
            // The popup is a compile-time constant, so the status, known only at run time, is
            // added as an extra line.
            co_await serverErrorPopup.OpenWithExtraLine("(HTTP STATUS:" + NetworkControl::ServerStateHttpErrorStatus +
                                                        ")");
            break;
        }
        // Quits if the popup returns false, and restarts otherwise, as CheckPermission does after
        // a failed request.
        case ServerState::NotReachable: shouldQuit = !co_await ViewControl::OpenNetworkNotConnectedPopup(); break;
    }
    // shouldQuit is true only after the maintenance page or a false answer to the network popup,
    // so the other failures restart the game.
    if (shouldQuit) SystemControl::Quit();
    else Restart::Open();
    co_return false;
}

}
