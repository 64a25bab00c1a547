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

constexpr int invalidPasswordText = 40004017;

bool IsValidPassword(const std::string& text) {
    return StringExtension::IsValidPasswrod(text) &&
           StringExtension::IsValidLength(text, LoginControl::TransferPasswordMinLength,
                                          LoginControl::TransferPasswordMaxLength);
}

// Asks for a new transfer password. Returns an empty string if the player cancels.
host::Async<std::string> RequestPassword(std::string errorText) {
    constexpr int newPasswordTexts = 7203, noCodeYetText = 40004016;
    TransferPopup::Param param;
    param.SetTexts(newPasswordTexts, errorText);
    param.bodyID = LocaleControl::GetString(noCodeYetText);
    param.defaultInputValues = {{}, {.characterLimit = LoginControl::TransferPasswordMaxLength}};
    param.validCheckListener = [](InputPopup& popup) {
        if (IsValidPassword(popup.GetInputString(TransferPopup::E_PASSWORD))) return true;
        popup.SetInputString(TransferPopup::E_PASSWORD, "");
        popup.SetVerifyString(LocaleControl::GetString(invalidPasswordText));
        return false;
    };
    const auto result = co_await Show<TransferPopup>(param);
    co_return result.isOk ? result.password : "";
}

host::Routine SendCodeByMail(std::string code, std::string password) {
    constexpr int codeText = 40004013, passwordText = 40004014, subjectText = 40004019, bodyText = 40004020;
    const std::string transferDetails =
        FormatText("{0} : {1}\n{2} : {3}",
                   {LocaleControl::GetString(codeText), code, LocaleControl::GetString(passwordText), password});
    return ComposeMail("", LocaleControl::GetString(subjectText), FormatText(GetMailText(bodyText), {transferDetails}));
}

}

host::Routine AccountSettings::Transfer() {
    constexpr int transferCodeTexts = 7204;
    std::string password;
    for (int code = 0; code != ResponseCode::OK;) {
        password = co_await RequestPassword(
            code == ResponseCode::PASSWORD_INVALID ? LocaleControl::GetString(invalidPasswordText) : "");
        if (password.empty()) co_return;
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        code = co_await LoginControl::IssueTransferTicket(password);
    }
    TransferPopup::Param param;
    param.SetTexts(transferCodeTexts);
    param.bodyID = LoginControl::TransferCode, param.bodyPassword = password;
    param.sendMailListener = [code = param.bodyID, password](TransferPopup&) {
        CoroutineTaskManager::AddTask(SendCodeByMail(code, password));
        return false;
    };
    co_await Show<TransferPopup>(param);
}

}
