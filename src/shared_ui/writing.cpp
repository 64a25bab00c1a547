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

void KeepAllowed(InputPopup& popup, const std::string& text) {
    constexpr int leftOut = 30800018;
    constexpr float timeToRead = 3;
    const std::string allowed = InputControl::Filtering(text);
    if (allowed == text || popup.Input()->isComposing()) return;
    popup.SetInputString(allowed);
    Toast::Active(LocaleControl::GetString(leftOut), true, timeToRead);
}

void BeginAnew(InputPopup& popup) {
    popup.GetResult() = {};
    popup.SetInputString("");
    popup.Show();
}

host::Async<bool> IsTaken(Answer<int> answer, int refused) {
    constexpr int isTaken = 13;
    int code = 0;
    {
        const auto busy = LoadingIndicator::Hold();
        code = co_await answer;
    }
    switch (code) {
        case ResponseCode::OK: co_return true;
        case ResponseCode::DUPLICATE_NICKNAME: co_await ViewControl::OpenNotice1BtnPopup(isTaken); break;
        case ResponseCode::BAD_NICKNAME:
        case ResponseCode::BAD_WORD: co_await ViewControl::OpenNotice1BtnPopup(refused); break;
        default: ApiExceptControl::Except(0);  // restarts the game
    }
    co_return false;
}

std::string ToText(NicknameLine line) {
    constexpr int texts = 6040;
    return FormatText(LocaleControl::GetString(texts, LocaleType::Message, int(line)),
                      {int64_t(LoginControl::NicknameMinLength), int64_t(LoginControl::NicknameMaxLength)});
}

void CheckNickname(InputPopup& popup, const std::string& text, std::string (*say)(NicknameLine line)) {
    using enum NicknameLine;
    KeepAllowed(popup, text);  // this can call CheckNickname again
    const std::string name = InputControl::Filtering(text);
    const bool isLong =
        StringExtension::IsValidLength(name, LoginControl::NicknameMinLength, LoginControl::NicknameMaxLength);
    const bool isFine = isLong && name.find(' ') == name.npos;
    popup.SetMessageString(0, say(name.empty() || isFine ? Guidance : isLong ? NoSpaces : WrongLength));
    popup.SetBtnOkEnable(isFine);
}

}
