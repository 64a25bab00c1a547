/*
 * Issues a transfer code for moving an account and shows it with the chosen password.
 * AccountSettings::Transfer asks for a password until a ticket is issued or the player cancels,
 * then opens a second popup with the code. From there the player can have both composed into a
 * mail.
 */
#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/string_extension.h"
#include "host/device/device.h"
#include "shared_ui/mail.h"
#include "shared_ui/settings/account_settings.h"
#include "shared_ui/settings/transfer_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/text_format.h"
#include "state/account/login_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int invalidPasswordTextId = 40004017;

// The password must pass the character check and also lie within the length limits of
// LoginControl.
bool IsValidPassword(const std::string& text) {
    return StringExtension::IsValidPasswrod(text) &&
           StringExtension::IsValidLength(text, LoginControl::TransferPasswordMinLength,
                                          LoginControl::TransferPasswordMaxLength);
}

// Asks the player to choose a transfer password. Returns an empty string if they cancel.
host::Async<std::string> AskForPassword(std::string errorText) {
    constexpr int newPasswordTextId = 7203, noCodeYetTextId = 40004016;
    TransferPopup::Param param;
    param.SetTexts(newPasswordTextId, errorText);
    // Setting bodyID replaces the code's input field with this text, so the player can only enter
    // a password.
    param.bodyID = LocaleControl::GetString(noCodeYetTextId);
    // The entries follow E_TYPE: the first, for E_ID, keeps its defaults, and the second limits
    // E_PASSWORD.
    param.defaultInputValues = {{}, {.characterLimit = LoginControl::TransferPasswordMaxLength}};
    param.validCheckListener = [](InputPopup& popup) {
        if (IsValidPassword(popup.GetInputString(TransferPopup::E_PASSWORD))) return true;
        popup.SetInputString(TransferPopup::E_PASSWORD, "");
        popup.SetVerifyString(LocaleControl::GetString(invalidPasswordTextId));
        return false;
    };
    const auto result = co_await Show<TransferPopup>(param);
    co_return result.isOk ? result.password : "";
}

host::Routine ComposeTransferMail(std::string code, std::string password) {
    constexpr int codeTextId = 40004013, passwordTextId = 40004014, subjectTextId = 40004019, bodyTextId = 40004020;
    const std::string transferDetails =
        FormatText("{0} : {1}\n{2} : {3}",
                   {LocaleControl::GetString(codeTextId), code, LocaleControl::GetString(passwordTextId), password});
    // If each computer has its own server, the mail explains how to copy the data folder instead
    // of giving the code and password.
    return ComposeMail("", LocaleControl::GetString(subjectTextId),
                       host::Device::hasOwnServer ? TransferPopup::CopyFolderText()
                                                  : FormatText(GetMailText(bodyTextId), {transferDetails}));
}

}

host::Routine AccountSettings::Transfer() {
    constexpr int transferCodeTextId = 7204;
    std::string password;
    // Starting at 0 makes the loop run at least once, which relies on ResponseCode::OK not being
    // 0.
    for (int responseCode = 0; responseCode != ResponseCode::OK;) {
        // Only a rejected password produces an error text; after other failures the popup opens
        // again without one.
        password = co_await AskForPassword(
            responseCode == ResponseCode::PASSWORD_INVALID ? LocaleControl::GetString(invalidPasswordTextId) : "");
        if (password.empty()) co_return;
        // Lives until the end of this pass, so the indicator is gone before the player is asked
        // again.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await LoginControl::IssueTransferTicket(password);
    }
    TransferPopup::Param param;
    param.SetTexts(transferCodeTextId);
    param.bodyID = LoginControl::TransferCode, param.bodyPassword = password;
    // The listener holds copies of the code and password for the mail task. Returning false keeps
    // the popup open, so both stay readable.
    param.sendMailListener = [code = param.bodyID, password](TransferPopup&) {
        CoroutineTaskManager::AddTask(ComposeTransferMail(code, password));
        return false;
    };
    co_await Show<TransferPopup>(param);
}

}
