/*
 * Runs the nickname popup and reports whether a nickname was accepted. Run opens the popup and
 * waits for it, while the popup's check listener starts SubmitNickname, which hides the popup,
 * sends the text through two checks and then either confirms the popup or shows it again with an
 * empty field. The outcome gets back to Run through isAccepted_.
 */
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
    isAccepted_ = false;
    InputPopup::Param param;
    param.Popup::Param::SetTexts(nicknameTextId);
    param.messages = {"", ToText(NicknameHint::Guidance)};
    param.useBtnClose = false, param.isAutoDisableIfEmpty = true;
    param.defaultInputValues = {{LoginControl::NicknameMaxLength, "", ""}};
    param.updateListeners = {
        [](InputPopup& popup, const std::string& text) { CheckNickname(popup, text, &GetErrorText); }};
    param.endEditListeners = {&RemoveForbiddenCharacters};
    param.validCheckListener = [self = Self(this)](InputPopup& popup) {
        // The answer takes time, so the listener returns false and leaves it to SubmitNickname to
        // call Ok.
        popup.Start(SubmitNickname(self, &popup));
        return false;
    };
    co_await Show<InputPopup>("Popup_Entry_Nickname", param);
    Close(isAccepted_);
}

host::Routine EntryNicknamePresenter::SubmitNickname(std::shared_ptr<EntryNicknamePresenter> self,
                                                     Ref<InputPopup> popup) {
    const std::string nickname = popup->InputString();
    popup->Hide();
    // EntryNickname is called only if ValidNickname was accepted, because && skips its right side
    // otherwise.
    self->isAccepted_ = co_await WaitForAcceptance(UserControl::ValidNickname(nickname)) &&
                        co_await WaitForAcceptance(UserControl::EntryNickname(nickname));
    // The popup can disappear or close during the waits above.
    if (!popup || !popup->IsOpened() || popup->IsClosing()) co_return;
    self->isAccepted_ ? popup->Ok() : ShowWithEmptyField(*popup);
}

}
