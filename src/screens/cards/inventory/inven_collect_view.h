#pragma once
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

// The cards that can be chosen now, and how they are sorted.
class InvenCollectView : public View {
public:
    enum class EventType {
        Level,
        Grade,
        Number,
        Recommend,
        Sell,
        Shop,
        Card,  // with its index, as CardLongTap
        CardLongTap,
        Sort,
        Order,
        EquipSort,
        NoneEquipSort
    };
    struct Texts {
        std::string ascending, descending, equipSort, sell, shop, autoEquip, autoRegist;
    };
    void Initialize(const Texts& texts, bool isEquip);  // isEquip: those in units come first
    void SetRecommend(bool isEquip, bool isEnable);
    bool IsAutoEquip() const;
    void SetSell(bool isEnable);
    void SetSlot(int count, bool isRefreshScroller, InvenCardView::Source listener);
    void RefreshScroller();
    void SetEquipSort(bool isShow);  // hidden, it is off
    void SetOrder(bool isAscending);
    void SetNumber(int count, int maxCount, bool isOver);
};

}
