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
    material->SetOnClickListener([this](int, bool) { DoEvent(TouchEvent::Material); });
}

void InvenUpgradeView::Refresh(const Param& param) {
    status->Refresh(param.statusParam);
    ability->Refresh(param.abilityParam);
    material->Refresh(param.materialParam);
    executeButton->SetPrice(StringExtension::ToCommaSeparatedStringI(param.price));
    executeButton->SetUsable(param.price > 0 && UserControl::RhythmPoint() >= param.price);
}

}
