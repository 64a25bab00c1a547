/*
 * Animates the name card and turns touches on it into events: a click on the enlarged card asks to
 * shrink it, and the end of a drag at normal size asks to flip it. After Expand, the owner must
 * wait for the animation and call OnExpanded, which settles the drawing order and the touch rules.
 */
#include "screens/profile/card/profile_view.h"

#include "shared_ui/name_card/name_card_popup.h"

namespace velmorine {

void ProfileMainView::OnCreated() {
    nameCardAnim = cardObject->object().Get<host::Clips>();
    eventButton = cardObject->object().Get<host::TouchEvents>();
    // `isExpand_` changes only in OnExpanded, so both handlers go by the card's last settled size.
    eventButton->onClick.Add([this](auto&) {
        if (isExpand_) OnExpand();
    });
    eventButton->onEndDrag.Add([this](auto&) {
        if (!isExpand_) OnReverse();
    });
}

void ProfileMainView::Initialize() {
    nicknameText->text = LocaleControl::GetString(NameCardPopup::textId, LocaleType::Message, 0) + " /";
    commentText->text = LocaleControl::GetString(NameCardPopup::textId, LocaleType::Message, 1) + " /";
}

void ProfileMainView::Reverse(bool isReverse) {
    nameCardAnim->Play("namecard_rotate", isReverse ? 1 : -1);
    nameCardView->ControlCardEffect();
}

// Enlarges the name card or shrinks it again. The card stays on top until it has shrunk.
void ProfileMainView::Expand(bool isExpand) {
    cardObject->order = 1;
    nameCardAnim->Play("namecard_scale", isExpand ? 1 : -1);
}

void ProfileMainView::OnExpanded(bool isExpand) {
    isExpand_ = isExpand;
    cardObject->order = isExpand ? 1 : 0;
    eventButton->drags = !isExpand;
}

}
