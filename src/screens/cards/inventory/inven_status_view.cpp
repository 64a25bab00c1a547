/*
 * Fills the card panel that the level-up and upgrade views share, switching between a card and a
 * placeholder.
 */
#include "screens/cards/inventory/inven_status_view.h"

namespace velmorine {

void InvenStatusView::Refresh(const Param& param) {
    artistName->text = param.artistName, realName->text = param.realName;
    cardName->SetText(param.cardName);
    levelView->Refresh(param.levelParam);
    const bool hasCard = param.cardParam.has_value();
    card->object().SetActive(hasCard), empty->SetActive(!hasCard);
    equipMark->SetActive(hasCard && param.isEquip);
    if (detailButton) detailButton->SetUsable(hasCard);
    // Without a card, `artistName` doubles as the placeholder's text, and the large card view
    // keeps its old content while hidden.
    if (hasCard) card->Refresh(*param.cardParam);
    else emptyText->text = param.artistName;
}

}
