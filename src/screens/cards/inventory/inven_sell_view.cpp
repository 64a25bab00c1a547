/*
 * Shows the cards that can be sold, with the number chosen and the points they bring. The view
 * keeps no selection itself: it reports clicks as events, and its owner passes new totals to
 * Refresh.
 */
#include "screens/cards/inventory/inven_sell_view.h"

#include "foundation/text/number_text.h"

namespace velmorine {

void InvenSellView::Initialize(const std::string& headerText, const std::string& noticeText,
                               const std::string& executeText) {
    header->text = headerText, notice->text = noticeText;
    executeButton->SetText(executeText);
}

void InvenSellView::SetSlot(int slotCount, InvenCardView::ParamGetter getCardParam) {
    // The flag for a long tap is dropped, so both kinds of tap raise the same Card event.
    InvenCardView::Show(*scroller, slotCount, std::move(getCardParam),
                        [this](int index, bool) { DoEvent(TouchEvent::Card, {.number = double(index)}); });
}

void InvenSellView::Refresh(const Param& param) {
    number->text = std::to_string(param.number);
    price->text = StringExtension::ToCommaSeparatedStringI(param.rhythmPoint);
    // With nothing chosen there is nothing to sell.
    executeButton->SetUsable(param.number > 0);
}

}
