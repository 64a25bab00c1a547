#pragma once
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_level_view.h"

#include <optional>

namespace velmorine {

// A card with its names and its level, as the panels for a single card share it.
class InvenStatusView : public View {
public:
    struct Param {
        std::string artistName, realName, cardName;
        std::optional<CardLargeView::Param> cardParam;  // none: no card
        CardLevelView::Param levelParam;
        bool isEquip = false;
    };
    void Refresh(const Param& param);
    void ShowLayout();  // with all that moves on it, until
    void HideLayout();
};

}
