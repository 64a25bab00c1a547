#pragma once
#include "screens/cards/inventory/inven_card_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// A unit's card, beside the one that shall replace it.
class InvenCardSelectView : public View {
public:
    enum class TouchEvent { SelectCard, OK };
    struct Side {
        CardAbilityView::Param abilityParam;
        std::string skillInfoText;
        std::optional<InvenCardView::Param> cardParam;
        bool isEmpty = false;
    };
    struct Param {
        Side unit, select;
        std::string OKText;
        bool isOK = false;
    };
    void Initialize(const std::string& title, const std::string& statusText, const std::string& skillText);
    void Refresh(const Param& param);
};

}
