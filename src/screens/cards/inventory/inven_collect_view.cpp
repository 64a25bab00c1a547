/*
 * Shows the selectable cards as a grid that adapts its columns to the available width, together
 * with the controls for order, recommendation and selling. SetSlot fills the grid and turns taps
 * into events, while LateUpdate keeps the column count right when the width changes later.
 */
#include "screens/cards/inventory/inven_collect_view.h"

#include "foundation/text/number_text.h"

namespace velmorine {

void InvenCollectView::Initialize(const Texts& texts, bool isEquip) {
    texts_ = texts;
    equipSortText->text = texts.equipSort, btnSell->SetText(texts.sell), btnShop->SetText(texts.shop);
    // Set silently, so that initialization raises no sort event.
    equipSort->SetWithoutNotifying(isEquip);
    SetRecommend(true, true);
}

void InvenCollectView::SetRecommend(bool isEquip, bool isEnable) {
    isAutoEquip = isEquip;
    btnRecommend->SetText(isEquip ? texts_.autoEquip : texts_.autoRegist);
    btnRecommend->SetUsable(isEnable);
}

void InvenCollectView::SetSlot(int cardCount, bool isRefreshScroller, InvenCardView::ParamGetter getCardParam) {
    UpdateColumnCount();
    emptyNotice->object().SetActive(cardCount == 0);
    // Read before Show and restored after it, so a refresh can keep the player's place.
    const float scrollPosition = isRefreshScroller ? 0 : scroller->Position();
    InvenCardView::Show(*scroller, cardCount, std::move(getCardParam), [this](int index, bool isLongTap) {
        DoEvent(isLongTap ? EventType::CardLongTap : EventType::Card, {.number = double(index)});
    });
    if (scrollPosition > 0) scroller->SetPosition(scrollPosition);
}

bool InvenCollectView::UpdateColumnCount() {
    const float spacing = scroller->crossSpacing, availableWidth = scroller->ViewSize().x - scroller->padding.size().x;
    // n cells need only n - 1 gaps, hence the added spacing. With a width of 600, cells of 112 and
    // spacing of 8, 608 / 120 gives 5 columns. At least one column remains in a very narrow view.
    const int columnCount = std::max(1, int((availableWidth + spacing) / (cellWidth + spacing)));
    // Stores the new count and compares it with the old one in a single step.
    return columnCount != std::exchange(scroller->columns, columnCount);
}

void InvenCollectView::LateUpdate() {
    if (UpdateColumnCount()) scroller->ReloadInPlace();
}

void InvenCollectView::SetEquipSort(bool isShow) {
    equipSort->object().SetActive(isShow), equipSortText->object().SetActive(isShow);
    if (!isShow) equipSort->SetWithoutNotifying(false);
}

void InvenCollectView::SetOrder(bool isAscending) {
    // Despite its name, `isAscending` means that larger values come first.
    btnOrder->SetText(isAscending ? texts_.descending : texts_.ascending);
    orderIcon->box.angle = isAscending ? -90 : 90;
}

void InvenCollectView::SetNumber(int cardCount, int maxCount, bool isOver) {
    const auto formatCount = [](int count) { return StringExtension::ToCommaSeparatedStringI(count, 3); };
    number->text = (isOver ? "<color=#FF5A5F>" + formatCount(cardCount) + "</color>" : formatCount(cardCount)) + " / " +
                   formatCount(maxCount);
}

}
