/*
 * Runs the popup for editing the status message. The popup's validity check starts a coroutine
 * that sends the text and, depending on the reply, either accepts the popup or shows it again with
 * an empty field, while Run() waits for the final result.
 */
#include "screens/profile/room/change_condition_presenter.h"

#include "masterdata/player/user_control.h"
#include "shared_ui/writing.h"

namespace velmorine {

host::Routine ChangeConditionPresenter::Run() {
    constexpr int statusMessageTextId = 6038;
    InputPopup::Param param;
    param.defaultInputValues = {{UserControl::ConditionMessageMaxLength, "", ""}};
    param.updateListeners = param.endEditListeners = {&RemoveForbiddenCharacters};
    param.validCheckListener = [](InputPopup& popup) {
        popup.Start(ChangeConditionMessage(&popup));
        return false;
    };
    Close((co_await Show<InputPopup>("Popup_Change_Condition", param, statusMessageTextId)).isOk);
}

host::Routine ChangeConditionPresenter::ChangeConditionMessage(Ref<InputPopup> popup) {
    constexpr int rejectedTextId = 6039;
    RemoveForbiddenCharacters(*popup, popup->InputString());
    popup->Hide();
    const bool isAccepted =
        co_await WaitForAcceptance(UserControl::ChangeConditionMessage(popup->InputString()), rejectedTextId);
    // The popup may have gone or begun to close during the request, so its state is checked again
    // before use.
    if (!popup || !popup->IsOpened() || popup->IsClosing()) co_return;
    isAccepted ? popup->Ok() : ShowWithEmptyField(*popup);
}

}
