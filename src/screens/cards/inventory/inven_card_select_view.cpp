#include "screens/cards/inventory/inven_card_select_view.h"

namespace velmorine {

void InvenCardSelectView::Initialize(const std::string& title, const std::string& statusText,
                                     const std::string& skillText) {
    this->title->text = title;
    for (const SideView* side : {&unit, &select}) side->status->text = statusText, side->skill->text = skillText;
}

void InvenCardSelectView::OnStarted() {
    select.card->SetOnClickListener([this](int, bool) { DoEvent(TouchEvent::SelectCard); });
}

void InvenCardSelectView::SideView::Refresh(const Side& side) const {
    abilityView->Refresh(side.abilityParam);
    card->object().SetActive(side.cardParam.has_value());
    if (side.cardParam) card->Refresh(*side.cardParam);
    skillInfo->text = side.skillInfoText;
}

void InvenCardSelectView::Refresh(const Param& param) {
    unit.Refresh(param.unit), select.Refresh(param.select);
    okButton->SetText(param.OKText), okButton->SetUsable(param.isOK);
}

}
