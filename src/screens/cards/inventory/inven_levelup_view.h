#pragma once
#include "foundation/time/date_time.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// A card as it would be after its level-up, with the materials and the price.
class InvenLevelupView : public View {
public:
    enum class TouchEvent { Material, Detail, Execute, Recommend, SelectedCard };  // Material: with its index
    struct Material {
        InvenCardView::Param cardParam;
        std::string exp;
    };
    struct Param {
        InvenStatusView::Param statusParam;
        CardAbilityView::Param abilityParam;
        std::vector<Material> materialParams;
        int price = 0;
        std::function<bool()> isOpenProbabilityEventFunc, isOpenDiscountEventFunc;
        std::function<DateTime()> nowFunc, probabilityEventCloseTimeFunc, discountEventCloseTimeFunc;
        std::string probabilityEventText, discountEventText, recommendText;
        bool isEmpty = false;
    };
    void Initialize(const std::string& executeText);
    void Refresh(const Param& param, bool isReload, bool isEventReload);
    void SetMaterialScroll(float value);
    void ShowLayout();
    void HideLayout();
};

}
