#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/toggle.h"
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

// The list of selectable cards, with its sorting options.
class InvenCollectView : public View {
public:
    enum class EventType {
        Level,
        Grade,
        Number,
        Recommend,
        Sell,
        Shop,
        Card,  // Card and CardLongTap carry the index of the tapped card
        CardLongTap,
        Sort,
        Order,
        EquipSort,
        NoneEquipSort
    };
    struct Texts {
        std::string ascending, descending, equipSort, sell, shop, autoEquip, autoRegist;
    };
    void Initialize(const Texts& texts, bool isEquip);  // `isEquip`: whether cards in units are listed first
    void SetRecommend(bool isEquip, bool isEnable);
    bool IsAutoEquip() const { return isAutoEquip; }
    bool IsSell() const { return btnSell->usable; }
    void SetSell(bool isEnable) { btnSell->SetUsable(isEnable); }
    bool IsEquipInteractable() const { return equipSort->on(); }
    void SetEquipInteractable(bool isOn) { equipSort->Set(isOn); }
    void SetSlot(int count, bool isRefreshScroller, InvenCardView::Source getCardParam);
    void RefreshScroller() { scroller->Refresh(); }
    void SetEquipSort(bool isShow);  // shows or hides the toggle `equipSort`; hiding it also turns it off
    void SetOrder(bool isAscending);
    void SetNumber(int count, int maxCount, bool isOver);

    void LateUpdate() override;
    static void Fields(auto& field) {
        using T = InvenCollectView;
        using E = EventType;
        View::Fields(field), field("scroller", &T::scroller), field("cellWidth", &T::cellWidth),
            field("number", &T::number);
        field("nothing", &T::nothing);
        field("equipSort", &T::equipSort), field("equipSortText", &T::equipSortText), field("btnOrder", &T::btnOrder);
        field("orderIcon", &T::orderIcon), field("btnRecommend", &T::btnRecommend), field("btnSell", &T::btnSell);
        field("btnShop", &T::btnShop), field("OnNumber", &T::RaiseEvent<E::Number>),
            field("OnRecommend", &T::RaiseEvent<E::Recommend>);
        field("OnSell", &T::RaiseEvent<E::Sell>), field("OnShop", &T::RaiseEvent<E::Shop>),
            field("OnSort", &T::RaiseEvent<E::Sort>);
        field("OnOrder", &T::RaiseEvent<E::Order>), field("OnGrade", &T::RaiseEvent<E::Grade>),
            field("OnEquipSort", &T::OnEquipSort);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    void OnEquipSort() { DoEvent(equipSort->on() ? EventType::EquipSort : EventType::NoneEquipSort); }
    bool FitColumns();  // returns true if the number of columns has changed

    Ref<host::List> scroller;
    float cellWidth = 112;                           // determines the number of columns
    Ref<host::Text> number, equipSortText, nothing;  // `nothing`: shown if the list is empty
    Ref<host::Toggle> equipSort;
    Ref<host::SceneObject> orderIcon;
    Ref<ExpandButton> btnOrder, btnRecommend, btnSell, btnShop;
    Texts texts_;
    bool isAutoEquip = true;
};

}
