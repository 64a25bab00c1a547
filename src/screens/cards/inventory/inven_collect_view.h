#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/toggle.h"
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

// The list from which the player selects cards, with its sorting options.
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
    void EnableSellButton(bool isEnable) { btnSell->SetUsable(isEnable); }
    bool IsEquipInteractable() const { return equipSort->isOn(); }
    void SetEquipInteractable(bool isOn) { equipSort->Set(isOn); }
    void SetSlot(int cardCount, bool isRefreshScroller, InvenCardView::ParamGetter getCardParam);
    void RefreshScroller() { scroller->Refresh(); }
    void SetEquipSort(bool isShow);  // shows or hides the toggle `equipSort`; hiding it also turns it off
    void SetOrder(bool isAscending);
    void SetNumber(int cardCount, int maxCount, bool isOver);

    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        using Self = InvenCollectView;
        using E = EventType;
        View::VisitFields(visit), visit("scroller", &Self::scroller), visit("cellWidth", &Self::cellWidth),
            visit("number", &Self::number);
        visit("nothing", &Self::emptyNotice), visit("equipSort", &Self::equipSort);
        visit("equipSortText", &Self::equipSortText), visit("btnOrder", &Self::btnOrder);
        visit("orderIcon", &Self::orderIcon), visit("btnRecommend", &Self::btnRecommend);
        visit("btnSell", &Self::btnSell), visit("btnShop", &Self::btnShop);
        visit("OnNumber", &Self::RaiseEvent<E::Number>), visit("OnRecommend", &Self::RaiseEvent<E::Recommend>);
        visit("OnSell", &Self::RaiseEvent<E::Sell>), visit("OnShop", &Self::RaiseEvent<E::Shop>);
        visit("OnSort", &Self::RaiseEvent<E::Sort>), visit("OnOrder", &Self::RaiseEvent<E::Order>);
        visit("OnGrade", &Self::RaiseEvent<E::Grade>), visit("OnEquipSort", &Self::OnEquipSort);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    void OnEquipSort() { DoEvent(equipSort->isOn() ? EventType::EquipSort : EventType::NoneEquipSort); }
    bool UpdateColumnCount();  // returns true if the number of columns has changed

    Ref<host::List> scroller;
    float cellWidth = 112;                               // determines how many columns fit
    Ref<host::Text> number, equipSortText, emptyNotice;  // `emptyNotice`: shown if the list is empty
    Ref<host::Toggle> equipSort;
    Ref<host::SceneObject> orderIcon;
    Ref<ExpandButton> btnOrder, btnRecommend, btnSell, btnShop;
    Texts texts_;
    bool isAutoEquip = true;
};

}
