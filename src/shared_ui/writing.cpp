/*
 * Checks text that players enter in popups, first locally and then by the server's response.
 * CheckNickname() runs on each change, removes forbidden characters and sets the hint and OK
 * button. After sending, WaitForAcceptance() turns the response code into a result or an error
 * popup, and ShowWithEmptyField() lets the player try again.
 */
#include "shared_ui/writing.h"

#include "basic/locale_control.h"
#include "foundation/text/string_extension.h"
#include "network/api_except_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "shell/services/input_control.h"
#include "shell/text_format.h"
#include "state/account/login_control.h"
#include "wire/response_code.h"

namespace velmorine {

void RemoveForbiddenCharacters(InputPopup& popup, const std::string& text) {
    constexpr int charactersRemovedTextId = 30800018;
    constexpr float toastSeconds = 3;
    const std::string allowedText = InputControl::Filtering(text);
    if (allowedText == text || popup.Input()->isComposing()) return;
    // If this triggers the change handler again, that call returns above once filtering leaves the
    // text unchanged.
    popup.SetInputString(allowedText);
    Toast::Active(LocaleControl::GetString(charactersRemovedTextId), /*isTouchable=*/true, toastSeconds);
}

void ShowWithEmptyField(InputPopup& popup) {
    // Clears the previous answer before showing, so it can't be taken for the new one.
    popup.GetResult() = {};
    popup.SetInputString("");
    popup.Show();
}

host::Async<bool> WaitForAcceptance(Answer<int> response, int rejectedTextId) {
    constexpr int duplicateNicknameTextId = 13;
    int responseCode = 0;
    {
        // The inner scope removes the indicator before a popup opens below.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await response;
    }
    switch (responseCode) {
        case ResponseCode::OK: co_return true;
        case ResponseCode::DUPLICATE_NICKNAME:
            co_await ViewControl::OpenNotice1BtnPopup(duplicateNicknameTextId);
            break;
        case ResponseCode::BAD_NICKNAME:
        case ResponseCode::BAD_WORD: co_await ViewControl::OpenNotice1BtnPopup(rejectedTextId); break;
        default: ApiExceptControl::Except(0);  // shows an error, then restarts the game
    }
    co_return false;
}

std::string ToText(NicknameHint hint) {
    constexpr int nicknameTextId = 6040;
    // The hint's number selects the text variant, so the order of NicknameHint must match the
    // localised texts.
    return FormatText(LocaleControl::GetString(nicknameTextId, LocaleType::Message, int(hint)),
                      {int64_t(LoginControl::NicknameMinLength), int64_t(LoginControl::NicknameMaxLength)});
}

void CheckNickname(InputPopup& popup, const std::string& text, std::string (*getHint)(NicknameHint hint)) {
    using enum NicknameHint;
    RemoveForbiddenCharacters(popup, text);  // may change the text, which calls this function again
    // Filters again because the field keeps forbidden characters during composition. The result is
    // then judged as it would be after their removal.
    const std::string nickname = InputControl::Filtering(text);
    const bool hasValidLength =
        StringExtension::IsValidLength(nickname, LoginControl::NicknameMinLength, LoginControl::NicknameMaxLength);
    const bool isValid = hasValidLength && nickname.find(' ') == nickname.npos;
    // An empty field shows guidance, though OK stays disabled. Length is checked before spaces, so
    // a nickname that is too short and has a space gets WrongLength.
    popup.SetMessageString(0, getHint(nickname.empty() || isValid ? Guidance
                                      : hasValidLength            ? NoSpaces
                                                                  : WrongLength));
    popup.SetBtnOkEnable(isValid);
}

}
