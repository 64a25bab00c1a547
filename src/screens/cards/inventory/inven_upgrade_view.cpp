/*
 * Shows the card to upgrade, its ability, the material and the price, and turns a click on the
 * material into an event.
 */
#include "screens/cards/inventory/inven_upgrade_view.h"

#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"

namespace velmorine {

void InvenUpgradeView::Initialize(const std::string& guideText, const std::string& noticeText,
                                  const std::string& executeText) {
    guide->text = guideText, notice->text = noticeText;
    executeButton->SetText(executeText);
}

void InvenUpgradeView::OnStarted() {
    // There is just one material slot, so the index and the long-tap flag carry nothing useful.
    materialView->SetOnClickListener([this](int, bool) { DoEvent(TouchEvent::Material); });
}

void InvenUpgradeView::Refresh(const Param& param) {
    statusView->Refresh(param.statusParam);
    abilityView->Refresh(param.abilityParam);
    materialView->Refresh(param.materialParam);
    executeButton->SetPrice(StringExtension::ToCommaSeparatedStringI(param.price));
    // A price of 0 disables the button even though the player could pay it. At a price of 5000, a
    // balance of 4999 disables it and 5000 enables it.
    executeButton->SetUsable(param.price > 0 && UserControl::RhythmPoint() >= param.price);
}

}
