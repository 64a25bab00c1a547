#include "screens/account/transfer.h"

#include "shared_ui/settings/support.h"
#include "shared_ui/settings/transfer_popup.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "wire/response_code.h"

namespace velmorine {

using namespace ResponseCode;

static host::Async<TransferPopup::Result> AskTicket(bool wasWrong) {
    TransferPopup::Param param;
    param.SetTexts(7205, wasWrong ? LocaleControl::GetString(40004017) : "");
    param.foremost = true;
    param.defaultInputValues = {{.characterLimit = LoginControl::TransferMaxIdLength},
                                {.characterLimit = LoginControl::TransferPasswordMaxLength}};
    return Show<TransferPopup>(param);
}

static host::Async<int> Fetch(std::string id, std::string password) {
    const auto busy = LoadingIndicator::Hold();
    const int code = co_await LoginControl::PrepareTransfer(id, password);
    co_return code == OK ? co_await LoginControl::ExecuteTransfer(id, password) : code;
}

// Lets the player contact customer service, and returns to the popup afterwards.
static host::Routine OfferHelp() {
    constexpr int tooMuch = 7202;
    while ((co_await Show<MessagePopup>("Popup_Notice_2Btn", {}, tooMuch)).button == 1)
        co_await Support::MailToCustomerService();
}

host::Routine BringAccount() {
    for (int code = 0;;) {
        const auto typed = co_await AskTicket(code == PASSWORD_INVALID || code == WRONG_PASSWORD_LIMIT_EXCEEDED);
        if (!typed.isOk) co_return;
        code = co_await Fetch(typed.id, typed.password);
        int notice = 0;
        switch (code) {
            case OK: co_await ViewControl::OpenNotice1BtnPopup(7200); co_return Restart::Open();
            case TRANSFERTICKET_LOCKED: co_return co_await OfferHelp();
            case WRONG_PASSWORD_LIMIT_EXCEEDED:
            case PASSWORD_INVALID: continue;
            case TRANSFERTICKET_NOTFOUND: notice = 7206; break;
            case ALREADY_TRANSFERED: notice = 7207; break;
            case SAME_DEVICE: notice = 7209; break;
            case DEVICE_RELATED_TO_TRANSFER_NOT_FOUND: notice = 7210; break;
            default: co_await ViewControl::OpenWrongAccountPopup(); co_return;
        }
        co_await ViewControl::OpenNotice1BtnPopup(notice);
    }
}

}
