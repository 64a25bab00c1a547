/*
 * Brings an account to this device with a transfer code and password. TransferAccount() repeats
 * three steps: ask for the input, send it, and act on the response code. Success restarts the
 * game, while cancelling, a locked code or an unlisted error ends the loop. After the other errors
 * the player can try again.
 */
#include "screens/account/transfer.h"

#include "foundation/folders.h"
#include "host/device/device.h"
#include "shared_ui/settings/support.h"
#include "shared_ui/settings/transfer_popup.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "wire/response_code.h"

namespace velmorine {

using namespace ResponseCode;

static host::Async<TransferPopup::Result> AskForTransferCode(bool wasPasswordWrong) {
    constexpr int transferTextId = 7205, checkPasswordTextId = 40004017;
    TransferPopup::Param param;
    param.SetTexts(transferTextId, wasPasswordWrong ? LocaleControl::GetString(checkPasswordTextId) : "");
    param.foremost = true;
    // The first entry limits the code and the second the password, the order in which the popup
    // shows its fields.
    param.defaultInputValues = {{.characterLimit = LoginControl::TransferMaxIdLength},
                                {.characterLimit = LoginControl::TransferPasswordMaxLength}};
    return Show<TransferPopup>(param);
}

// Both strings are taken by value, so the coroutine keeps its own copies while it waits for the
// server.
static host::Async<int> RequestTransfer(std::string transferCode, std::string password) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const int responseCode = co_await LoginControl::PrepareTransfer(transferCode, password);
    // The transfer is carried out only if the preparation succeeded. Otherwise the preparation's
    // code is returned, so the caller handles errors of both steps in one switch.
    co_return responseCode == OK ? co_await LoginControl::ExecuteTransfer(transferCode, password) : responseCode;
}

// Tells the player that there have been too many failed attempts, and offers to contact customer service.
static host::Routine OfferSupport() {
    constexpr int tooManyTriesTextId = 7202, supportButtonIndex = 1;
    // The popup comes back after each visit to customer service, until the player leaves it some
    // other way.
    while ((co_await Show<MessagePopup>("Popup_Notice_2Btn", {}, tooManyTriesTextId)).button == supportButtonIndex)
        co_await Support::MailToCustomerService();
}

host::Routine TransferAccount() {
    constexpr int unknownDeviceTextId = 7210;
    constexpr int transferredTextId = 7200, unknownCodeTextId = 7206, usedCodeTextId = 7207, sameDeviceTextId = 7209;
    // The code is kept across rounds, so the next popup can say that the last password was wrong.
    for (int responseCode = 0;;) {
        const auto input = co_await AskForTransferCode(responseCode == PASSWORD_INVALID ||
                                                       responseCode == WRONG_PASSWORD_LIMIT_EXCEEDED);
        if (!input.isOk) co_return;
        responseCode = co_await RequestTransfer(input.id, input.password);
        int errorTextId = 0;
        switch (responseCode) {
            case OK: co_await ViewControl::OpenNotice1BtnPopup(transferredTextId); co_return Restart::Open();
            case TRANSFERTICKET_LOCKED: co_return co_await OfferSupport();
            case WRONG_PASSWORD_LIMIT_EXCEEDED:
            // No notice is needed here, because the hint appears in the next input popup.
            case PASSWORD_INVALID: continue;
            case TRANSFERTICKET_NOTFOUND:
                errorTextId = host::Device::hasOwnServer ? TransferPopup::copyFolderTextId : unknownCodeTextId;
                break;
            case ALREADY_TRANSFERED: errorTextId = usedCodeTextId; break;
            case SAME_DEVICE: errorTextId = sameDeviceTextId; break;
            case DEVICE_RELATED_TO_TRANSFER_NOT_FOUND: errorTextId = unknownDeviceTextId; break;
            default: co_await ViewControl::OpenWrongAccountPopup(); co_return;
        }
        // Only the cases that chose an error text get here. The loop then asks again, this time
        // without the password hint.
        co_await ViewControl::OpenNotice1BtnPopup(errorTextId, {Folders::persistent});
    }
}

}
