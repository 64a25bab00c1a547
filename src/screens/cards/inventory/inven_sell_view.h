#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

// The cards selected for sale.
class InvenSellView : public View {
public:
    enum class TouchEvent { Card, Execute };  // event value of Card: its index
    struct Param {
        int number = 0, rhythmPoint = 0;
    };
    void Initialize(const std::string& headerText, const std::string& noticeText, const std::string& executeText);
    void SetSlot(int count, InvenCardView::Source getCardParam);
    void Refresh(const Param& param);
    void RefreshScroller() { scroller->Refresh(); }
    void ScrollToCard(int index) { scroller->JumpTo(index, {.view = 1, .cell = 1, .time = 0.2f}); }

    static void Fields(auto& f) {
        using T = InvenSellView;
        View::Fields(f), f("header", &T::header), f("notice", &T::notice), f("number", &T::number);
        f("price", &T::price), f("scroller", &T::scroller), f("executeButton", &T::executeButton);
        f("OnExecute", &T::OnExecute);
    }

private:
    void OnExecute() { DoEvent(TouchEvent::Execute); }
    Ref<host::Text> header, notice, number, price;
    Ref<host::List> scroller;
    Ref<ExpandButton> executeButton;
};

}
