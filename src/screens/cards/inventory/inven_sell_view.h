/*
 * Declares the selling panel, whose owner sets the fixed texts, supplies cards through a getter
 * and then updates the totals as the choice changes. Clicks on cards and on the execute button
 * leave the view as TouchEvents.
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

class InvenSellView : public View {
public:
    enum class TouchEvent { Card, Execute };  // Card carries the index of the clicked slot, which may be empty
    struct Param {
        // `number` also decides whether the execute button can be used; `rhythmPoint` is only
        // displayed.
        int number = 0, rhythmPoint = 0;
    };
    void Initialize(const std::string& headerText, const std::string& noticeText, const std::string& executeText);
    void SetSlot(int slotCount, InvenCardView::ParamGetter getCardParam);
    void Refresh(const Param& param);
    // Takes neither a count nor a getter, so a changed number of slots needs SetSlot instead.
    void RefreshScroller() { scroller->Refresh(); }
    // Equal anchors line up the same edge of the cell and of the visible area.
    void ScrollToCard(int index) { scroller->JumpTo(index, {.viewAnchor = 1, .cellAnchor = 1, .time = 0.2f}); }

    static void VisitFields(auto& visit) {
        using Self = InvenSellView;
        View::VisitFields(visit), visit("header", &Self::header), visit("notice", &Self::notice),
            visit("number", &Self::number);
        visit("price", &Self::price), visit("scroller", &Self::scroller), visit("executeButton", &Self::executeButton);
        visit("OnExecute", &Self::OnExecute);
    }

private:
    void OnExecute() { DoEvent(TouchEvent::Execute); }
    Ref<host::Text> header, notice, number, price;
    Ref<host::List> scroller;
    Ref<ExpandButton> executeButton;
};

}
