/*
 * Runs the nickname popup from input to the free or paid change. The popup's validity check starts
 * RequestValidNickname(), which has the name checked, asks for confirmation and then requests the
 * change. The steps share isChanged_, which Run() passes to Close() once the popup is finished.
 */
#include "screens/profile/room/change_nickname_presenter.h"

#include "basic/locale_control.h"
#include "foundation/text/plain_text.h"
#include "foundation/text/string_extension.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/view_control.h"
#include "shared_ui/writing.h"
#include "state/account/login_control.h"
#include "state/store/store_control.h"

namespace velmorine {
namespace {

constexpr int nicknameTextId = 6040;

std::string ToColoredText(NicknameHint hint) {
    return (hint == NicknameHint::Guidance ? "<color=#342930FF>" : "<color=#E03131FF>") + ToText(hint) + "</color>";
}

bool IsNextChangeFree() { return UserControl::IsFirstChangeNickname() || UserControl::NicknameChanger() > 0; }

}

host::Routine ChangeNicknamePresenter::Run() {
    constexpr int firstChangeTextId = 20403908, laterChangesTextId = 20403909;
    isChanged_ = false;
    InputPopup::Param param;
    param.Popup::Param::SetTexts(nicknameTextId);
    param.messages = {ToColoredText(NicknameHint::Guidance)};
    if (UserControl::IsFirstChangeNickname())
        for (const int textId : {firstChangeTextId, laterChangesTextId})
            param.messages.push_back(LocaleControl::GetString(textId));
    param.isAutoDisableIfEmpty = true;
    param.defaultInputValues = {{LoginControl::NicknameMaxLength, "", ToPlainText(GetParam<Param>().nickname)}};
    param.updateListeners = {
        [](InputPopup& popup, const std::string& text) { CheckNickname(popup, text, &ToColoredText); }};
    param.endEditListeners = {&RemoveForbiddenCharacters};
    // The coroutine writes isChanged_ after several waits, so it holds a shared pointer that keeps
    // the presenter alive until then. Returning false leaves acceptance to that coroutine.
    param.validCheckListener = [self = velmorine::IPresenter::Self(this)](InputPopup& popup) {
        popup.Start(RequestValidNickname(self, &popup));
        return false;
    };
    co_await Show<InputPopup>("Popup_Change_Nickname", param);
    Close(isChanged_);
}

host::Routine ChangeNicknamePresenter::RequestValidNickname(Self self, Ref<InputPopup> popup) {
    const std::string newNickname = popup->InputString();
    popup->Hide();
    // Each step runs only if the one before succeeded. A declined confirmation leaves isChanged_
    // false, so the input popup comes back with an empty field.
    if (co_await WaitForAcceptance(UserControl::ValidNickname(newNickname)) &&
        co_await OpenConfirmPopup(popup, newNickname))
        self->isChanged_ = co_await RequsetChangeNickname(newNickname);
    if (!popup || !popup->IsOpened() || popup->IsClosing()) co_return;
    self->isChanged_ ? popup->Ok() : ShowWithEmptyField(*popup);
}

host::Async<bool> ChangeNicknamePresenter::OpenConfirmPopup(Ref<InputPopup> inputPopup, std::string newNickname) {
    const int price = IsNextChangeFree() ? 0 : UserControl::NicknameChangeDiamondCost;
    MessagePopup::Param param;
    param.messages = {LocaleControl::GetString(confirmChangeTextId, LocaleType::Message, 0), ToPlainText(newNickname),
                      StringExtension::ToCommaSeparatedStringI(price)};
    if (!(co_await Show<MessagePopup>("Popup_Change_Nickname_Confirm", param, confirmChangeTextId)).isOk)
        co_return false;
    // A free change has price 0 and passes even with no diamonds. With a price of 50, a balance of
    // 30 fails and leads to the shortage popup.
    if (UserControl::Diamond() >= price) co_return true;
    if (co_await ViewControl::OpenShortageDiamondPopup() && inputPopup) {
        // Closing the input popup makes RequestValidNickname() stop at its popup check, so the
        // popup isn't shown again over the store.
        inputPopup->Close();
        ViewControl::OpenStore(StoreTab::Diamond);
    }
    co_return false;
}

host::Async<bool> ChangeNicknamePresenter::RequsetChangeNickname(std::string newNickname) {
    co_return co_await WaitForAcceptance(UserControl::ChangeNickname(newNickname));
}

}
