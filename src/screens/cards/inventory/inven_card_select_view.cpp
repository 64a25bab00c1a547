/*
 * Fills the unit panel and the selection panel through the same CardPanel::Refresh and raises an
 * event when the selected card is tapped.
 */
#include "screens/cards/inventory/inven_card_select_view.h"

namespace velmorine {

void InvenCardSelectView::Initialize(const std::string& titleText, const std::string& statusText,
                                     const std::string& skillText) {
    title->text = titleText;
    for (const CardPanel* panel : {&unit, &select}) panel->status->text = statusText, panel->skill->text = skillText;
}

void InvenCardSelectView::OnStarted() {
    // Index and long-tap flag are ignored, so short and long taps raise the same event.
    select.card->SetOnClickListener([this](int, bool) { DoEvent(TouchEvent::SelectCard); });
}

void InvenCardSelectView::CardPanel::Refresh(const CardPanelParam& param) const {
    abilityView->Refresh(param.abilityParam);
    // Without a card, the object is hidden and its old contents stay.
    card->object().SetActive(param.cardParam.has_value());
    if (param.cardParam) card->Refresh(*param.cardParam);
    skillInfo->text = param.skillInfoText;
}

void InvenCardSelectView::Refresh(const Param& param) {
    unit.Refresh(param.unit), select.Refresh(param.select);
    okButton->SetText(param.OKText), okButton->SetUsable(param.isOK);
}

}
