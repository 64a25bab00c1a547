/*
 * Fills both card views and the caption of the equip button when the popup starts.
 */
#include "screens/cards/team/card_equip_popup.h"

namespace velmorine {

void CardEquipPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    equippedCard->Refresh(param.equippedCardParam), selectedCard->Refresh(param.selectedCardParam);
    btnEquip->SetText(param.btnEquipText);
}

}
