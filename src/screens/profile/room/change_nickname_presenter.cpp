#include "screens/profile/room/change_nickname_presenter.h"

#include "basic/locale_control.h"
#include "foundation/text/plain_text.h"
#include "foundation/text/string_extension.h"
#include "masterdata/player/user_control.h"
#include "network/api_except_control.h"
#include "screens/profile/room/writing.h"
#include "shared_ui/view_control.h"
#include "shell/services/input_control.h"
#include "state/account/login_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int texts = 6040, confirmation = 6041;
enum Message { Guidance, WrongLength, NoSpaces };

std::string Line(Message message) {
    const std::string text =
        FormatText(LocaleControl::GetString(texts, LocaleType::Message, message),
                   {int64_t(LoginControl::NicknameMinLength), int64_t(LoginControl::NicknameMaxLength)});
    return (message == Guidance ? "<color=#342930FF>" : "<color=#E03131FF>") + text + "</color>";
}

bool IsFree() { return UserControl::IsFirstChangeNickname() || UserControl::NicknameChanger() > 0; }

}

host::Routine ChangeNicknamePresenter::Run() {
    isValid_ = isChanged_ = false;
    minLength_ = LoginControl::NicknameMinLength, maxLength_ = LoginControl::NicknameMaxLength;
    InputPopup::Param param;
    param.Popup::Param::SetTexts(texts);
    param.messages = {Line(Guidance)};
    if (UserControl::IsFirstChangeNickname())
        for (const int code : {20403908, 20403909}) param.messages.push_back(LocaleControl::GetString(code));
    param.isAutoDisableIfEmpty = true;
    param.defaultInputValues = {{maxLength_, "", PlainText(GetParam<Param>().nickname)}};
    const auto self = velmorine::IPresenter::Self(this);
    param.updateListeners = {[self](InputPopup& popup, const std::string& text) { self->Check(popup, text); }};
    param.endEditListeners = {&KeepAllowed};
    param.validCheckListener = [self](InputPopup& popup) {
        if (self->isValid_) popup.Start(RequestValidNickname(self, &popup));
        return !self->isValid_;
    };
    co_await Show<InputPopup>("Popup_Change_Nickname", param);
    Close(isChanged_);
}

void ChangeNicknamePresenter::Check(InputPopup& popup, const std::string& text) {
    const bool isLong = StringExtension::IsValidLength(text, minLength_, maxLength_);
    const bool hasSpace = text.find(' ') != text.npos;
    isValid_ = false;
    if (isLong && !hasSpace) {
        const std::string allowed = InputControl::Filtering(text);
        if (allowed != text) return popup.SetInputString(allowed);  // which is heard here, too
        isValid_ = true;
    }
    popup.SetMessageString(0, Line(text.empty() || isValid_ ? Guidance : isLong ? NoSpaces : WrongLength));
    popup.SetBtnOkEnable(isValid_);
}

host::Routine ChangeNicknamePresenter::RequestValidNickname(Self self, Ref<InputPopup> popup) {
    const std::string name = popup->InputString();
    popup->Hide();
    if (co_await IsTaken(UserControl::ValidNickname(name)) && co_await OpenConfirmPopup(popup, name))
        self->isChanged_ = co_await RequsetChangeNickname(name);
    if (!popup || !popup->IsOpened() || popup->IsClosing()) co_return;
    self->isChanged_ ? popup->Ok() : BeginAnew(*popup);
}

host::Async<bool> ChangeNicknamePresenter::OpenConfirmPopup(Ref<InputPopup> inputPopup, std::string name) {
    const int price = IsFree() ? 0 : UserControl::NicknameChangeDiamondCost;
    MessagePopup::Param param;
    param.messages = {LocaleControl::GetString(confirmation, LocaleType::Message, 0), PlainText(name),
                      StringExtension::ToCommaSeparatedStringI(price)};
    if (!(co_await Show<MessagePopup>("Popup_Change_Nickname_Confirm", param, confirmation)).isOk) co_return false;
    if (UserControl::Diamond() >= price) co_return true;
    if (co_await ViewControl::OpenShortageDiamondPopup() && inputPopup) {
        inputPopup->Close();
        ViewControl::OpenStore(StoreTab::Diamond);
    }
    co_return false;
}

host::Async<bool> ChangeNicknamePresenter::RequsetChangeNickname(std::string name) {
    co_return co_await IsTaken(UserControl::ChangeNickname(name));
}

}
