#include "shared_ui/name_card/name_card_popup.h"

#include "basic/locale_control.h"

namespace velmorine {

void NameCardPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    nicknameText->text = LocaleControl::GetString(texts, LocaleType::Message, 0) + " /";
    commentText->text = LocaleControl::GetString(texts, LocaleType::Message, 1) + " /";
    nameCard->Refresh(GetParam<Param>().player);
}

}
