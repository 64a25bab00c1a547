#pragma once
#include "screens/cards/inventory/inven_card_view.h"
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// A card that shall reach its next grade, and the other copy that it takes.
class InvenUpgradeView : public View {
public:
    enum class TouchEvent { Material, Detail, Execute, SelectedCard };
    struct Param {
        InvenStatusView::Param statusParam;
        CardAbilityView::Param abilityParam;
        InvenCardView::Param materialParam;
        int price = 0;
    };
    void Initialize(const std::string& guideText, const std::string& noticeText, const std::string& executeText);
    void Refresh(const Param& param);
    void ShowLayout();
    void HideLayout();
};

}
