#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/string_extension.h"
#include "shared_ui/mail.h"
#include "shared_ui/settings/account_settings.h"
#include "shared_ui/settings/transfer_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/text_format.h"
#include "state/account/login_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

bool IsPassword(const std::string& text) {
    return StringExtension::IsValidPasswrod(text) &&
           StringExtension::IsValidLength(text, LoginControl::TransferPasswordMinLength,
                                          LoginControl::TransferPasswordMaxLength);
}

// Returns an empty string if the player cancels.
host::Async<std::string> AskPassword(std::string fault) {
    TransferPopup::Param param;
    param.SetTexts(7203, fault);
    param.bodyID = LocaleControl::GetString(40004016);
    param.defaultInputValues = {{}, {.characterLimit = LoginControl::TransferPasswordMaxLength}};
    param.validCheckListener = [](InputPopup& popup) {
        if (IsPassword(popup.GetInputString(TransferPopup::E_PASSWORD))) return true;
        popup.SetInputString(TransferPopup::E_PASSWORD, "");
        popup.SetVerifyString(LocaleControl::GetString(40004017));
        return false;
    };
    const auto typed = co_await Show<TransferPopup>(param);
    co_return typed.isOk ? typed.password : "";
}

host::Routine MailTicket(std::string code, std::string password) {
    const std::string details = FormatText("{0} : {1}\n{2} : {3}", {LocaleControl::GetString(40004013), code,
                                                                    LocaleControl::GetString(40004014), password});
    return OpenMail("", LocaleControl::GetString(40004019), FormatText(MailText(40004020), {details}));
}

}

host::Routine AccountSettings::Transfer() {
    std::string password;
    for (int code = 0; code != ResponseCode::OK;) {
        password =
            co_await AskPassword(code == ResponseCode::PASSWORD_INVALID ? LocaleControl::GetString(40004017) : "");
        if (password.empty()) co_return;
        const auto busy = LoadingIndicator::Hold();
        code = co_await LoginControl::IssueTransferTicket(password);
    }
    TransferPopup::Param param;
    param.SetTexts(7204);
    param.bodyID = LoginControl::TransferCode, param.bodyPassword = password;
    param.sendMailListener = [code = param.bodyID, password](TransferPopup&) {
        CoroutineTaskManager::AddTask(MailTicket(code, password));
        return false;
    };
    co_await Show<TransferPopup>(param);
}

}
