#include "screens/account/entry_nickname_presenter.h"

#include "masterdata/player/user_control.h"
#include "shared_ui/writing.h"
#include "state/account/login_control.h"

namespace velmorine {

// Returns the text below the nickname field. It only shows errors, because the general rules (`Guidance`) are already
// shown above the field.
static std::string GetErrorText(NicknameHint hint) { return hint == NicknameHint::Guidance ? " " : ToText(hint); }

host::Routine EntryNicknamePresenter::Run() {
    constexpr int nicknameTextId = 6040;
    isEntered_ = false;
    InputPopup::Param param;
    param.Popup::Param::SetTexts(nicknameTextId);
    param.messages = {"", ToText(NicknameHint::Guidance)};
    param.useBtnClose = false, param.isAutoDisableIfEmpty = true;
    param.defaultInputValues = {{LoginControl::NicknameMaxLength, "", ""}};
    param.updateListeners = {
        [](InputPopup& popup, const std::string& text) { CheckNickname(popup, text, &GetErrorText); }};
    param.endEditListeners = {&RemoveForbiddenCharacters};
    param.validCheckListener = [self = Self(this)](InputPopup& popup) {
        popup.Start(RequestNickname(self, &popup));
        return false;
    };
    co_await Show<InputPopup>("Popup_Entry_Nickname", param);
    Close(isEntered_);
}

host::Routine EntryNicknamePresenter::RequestNickname(std::shared_ptr<EntryNicknamePresenter> self,
                                                      Ref<InputPopup> popup) {
    const std::string name = popup->InputString();
    popup->Hide();
    self->isEntered_ = co_await WaitForAcceptance(UserControl::ValidNickname(name)) &&
                       co_await WaitForAcceptance(UserControl::EntryNickname(name));
    if (!popup || !popup->IsOpened() || popup->IsClosing()) co_return;
    self->isEntered_ ? popup->Ok() : ShowWithEmptyField(*popup);
}

}
