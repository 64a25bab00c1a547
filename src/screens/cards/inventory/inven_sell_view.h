#pragma once
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

// The cards that are for sale.
class InvenSellView : public View {
public:
    enum class TouchEvent { Card, Execute };  // Card: with its index
    struct Param {
        int number = 0, rhythmPoint = 0;
    };
    void Initialize(const std::string& headerText, const std::string& noticeText, const std::string& executeText);
    void SetSlot(int count, InvenCardView::Source listener);
    void Refresh(const Param& param);
    void RefreshScroller();
};

}
