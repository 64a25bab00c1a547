#include "screens/account/entry_nickname_presenter.h"

#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/string_extension.h"
#include "network/api_except_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/services/input_control.h"
#include "state/account/login_control.h"

namespace velmorine {

constexpr int kTexts = 6040;
enum Message { Guidance, WrongLength, NoSpaces };

static std::string Say(Message message) {
    return FormatText(LocaleControl::GetString(kTexts, LocaleType::Message, message),
                      {int64_t(LoginControl::NicknameMinLength), int64_t(LoginControl::NicknameMaxLength)});
}

host::Routine EntryNicknamePresenter::Run() {
    isValid_ = isEntered_ = false;
    InputPopup::Param param;
    param.Popup::Param::SetTexts(kTexts);
    param.messages = {"", Say(Guidance)};  // the first is for what is wrong
    param.useBtnClose = false, param.isAutoDisableIfEmpty = true;
    param.defaultInputValues = {{LoginControl::NicknameMaxLength, "", ""}};
    const auto self = Self(this);
    param.updateListeners = {[self](InputPopup& popup, const std::string& text) { self->Check(popup, text); }};
    param.endEditListeners = {
        [](InputPopup& popup, const std::string& text) { popup.SetInputString(InputControl::Filtering(text)); }};
    param.validCheckListener = [self](InputPopup& popup) {
        if (self->isValid_) CoroutineTaskManager::AddTask(Enter(self, &popup, popup.InputString()));
        return !self->isValid_;
    };
    co_await Show<InputPopup>("Popup_Entry_Nickname", param);
    Close(isEntered_);
}

void EntryNicknamePresenter::Check(InputPopup& popup, const std::string& text) {
    const bool isLong =
        StringExtension::IsValidLength(text, LoginControl::NicknameMinLength, LoginControl::NicknameMaxLength);
    const bool hasSpace = text.find(' ') != text.npos;
    isValid_ = false;
    if (isLong && !hasSpace) {
        const std::string allowed = InputControl::Filtering(text);
        if (allowed != text) return popup.SetInputString(allowed);  // which is heard here, too
        isValid_ = true;
    }
    popup.SetMessageString(0, text.empty() || isValid_ ? " " : Say(isLong ? NoSpaces : WrongLength));
    popup.SetBtnOkEnable(isValid_);
}

host::Routine EntryNicknamePresenter::Enter(std::shared_ptr<EntryNicknamePresenter> self, Ref<InputPopup> popup,
                                            std::string name) {
    popup->Hide();
    int code = 0;
    {
        const auto busy = LoadingIndicator::Hold();
        code = co_await UserControl::ValidNickname(name);
        if (code == ResponseCode::OK) code = co_await UserControl::EntryNickname(name);
    }
    if (!popup) co_return;
    if (code == ResponseCode::OK) {
        self->isEntered_ = true;
        co_return popup->Ok();
    }
    constexpr int isTaken = 13, isBad = 14;
    const bool isRefused = code == ResponseCode::BAD_NICKNAME || code == ResponseCode::BAD_WORD;
    if (code != ResponseCode::DUPLICATE_NICKNAME && !isRefused) co_return ApiExceptControl::Except(0);
    co_await ViewControl::OpenNotice1BtnPopup(isRefused ? isBad : isTaken);
    if (!popup) co_return;
    popup->GetResult() = {};
    popup->SetInputString("");
    popup->Show();
}

}
