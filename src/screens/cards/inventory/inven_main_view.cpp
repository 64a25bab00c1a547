/*
 * Fills the unit pages, the grade and bonus panel, and the action buttons of the main card screen.
 * SetSlot gives the scroller a callback that refreshes a page by choosing a layout for its card
 * count and then asking the page's own getter for each visible card. Card taps travel back as view
 * events that carry a slot index, while page changes reach PageJumpListener, whether they come
 * from a jump or from a snap.
 */
#include "screens/cards/inventory/inven_main_view.h"

#include "foundation/text/number_text.h"

namespace velmorine {

// An item needs both a place within `visibleCount` and a position in the layout, so a short layout
// hides the surplus instead of reading past its end. With 7 items, a count of 5 and 5 positions,
// items 5 and 6 are hidden.
static void PlaceItems(auto& items, int visibleCount, const InvenMainLayout& layout) {
    for (size_t i = 0; i < items.size(); ++i) {
        const bool isVisible = int(i) < visibleCount && i < layout.positions.size();
        items[i]->object().SetActive(isVisible);
        if (isVisible) items[i]->object().box.pos = layout.positions[i];
    }
}

// Entries 0 and 1 serve pages with a summary, entry 1 being for 4 cards. Without a summary, 3 to 7
// cards use entries 2 to 6, and other counts fall back to 0. Thus 5 cards use entry 0 with a
// summary and entry 4 without; at() throws if the entry is absent.
void InvenMainCellView::SetupItemLayout(int itemCount, int summaryCount) {
    const int indexWithSummary = itemCount == 4 ? 1 : 0;
    const int indexWithoutSummary = itemCount >= 3 && itemCount <= 7 ? itemCount - 1 : 0;
    const int layoutIndex = summaryCount > 0 ? indexWithSummary : indexWithoutSummary;
    PlaceItems(items, itemCount, *itemLayouts.at(size_t(layoutIndex)));
}

void InvenMainCellView::SetupSummaryLayout(int itemCount, int summaryCount) {
    // The comparison serves as the index: entry 1 for pages of 4 cards, entry 0 for other counts.
    PlaceItems(summary, summaryCount, *summaryLayouts.at(itemCount == 4));
}

void InvenMainCellView::Refresh(const Param& param, const InvenCardView::OnClick& onClick) {
    const int summaryCount = int(param.summary.size());
    // Must come before the loop, which skips items that the layout left inactive. It also
    // reactivates slots that an earlier refresh hid for lack of a card parameter.
    SetupItemLayout(param.itemCount, summaryCount), SetupSummaryLayout(param.itemCount, summaryCount);
    for (size_t i = 0; i < items.size(); ++i) {
        if (!items[i]->object().isSelfActive()) continue;
        const auto cardParam = param.cardRefreshListener(int(i));
        items[i]->object().SetActive(cardParam.has_value());
        if (!cardParam) continue;
        items[i]->SetOnClickListener(onClick);
        items[i]->Refresh(*cardParam);
    }
    for (size_t i = 0; i < std::min(summary.size(), param.summary.size()); ++i) summary[i]->text = param.summary[i];
}

void InvenMainView::Initialize(int unitCount, const std::string& listText) {
    listButton->SetText(listText);
    toggleView->CreateDots(unitCount);
    arrows->SetActive(unitCount > 1);
}

void InvenMainView::OnStarted() {
    // Captured by value below, because this local is gone by the time the scroller calls back.
    const auto notifyPageJump = [this](int pageIndex) { PageJumpListener(pageIndex); };
    scroller->onJumpEnded.Add(notifyPageJump, this);
    scroller->onSnapped.Add([notifyPageJump](int, int pageIndex) { notifyPageJump(pageIndex); }, this);
}

static std::string OrDash(const std::string& text) { return text.empty() ? "-" : text; }

void InvenMainView::Refresh(const Param& param) {
    albumView->Refresh(param.albumPath, param.albumName);
    const bool hasGrade = param.grade != CardGrade::N;
    grade->object().SetActive(hasGrade), gradeEmpty->object().SetActive(!hasGrade);
    gradeEmpty->text = param.gradeEmpty;
    if (hasGrade) grade->SetSprite(gradeSprites->GetSprite(param.grade));
    // One bonus of the three is enough to show the panel; the missing ones then appear as a dash,
    // and a score of 0 counts as missing.
    const bool hasBonus = !param.themeName.empty() || param.score || !param.rave.empty();
    bonusPanel->SetActive(hasBonus), noBonus->SetActive(!hasBonus);
    themeName->text = OrDash(param.themeName), themeLevel->text = param.themeLevel;
    themeLevel->object().SetActive(!param.themeName.empty());
    score->text = param.score ? "+" + StringExtension::ToCommaSeparatedStringI(param.score) : "-";
    rave->text = OrDash(param.rave);
    power->text = StringExtension::ToCommaSeparatedStringI(param.power),
    health->text = StringExtension::ToCommaSeparatedStringI(param.health);
    clearButton->SetText(param.clearText), clearButton->SetUsable(param.canClear);
    okButton->SetText(param.okText), okButton->SetUsable(param.canUpdate);
    autoButton->SetText(param.autoText);
    subTitle->text = param.subTitle;
}

void InvenMainView::SetSlot(int pageCount, std::function<PageParam(int pageIndex)> getPageParam) {
    const InvenCardView::OnClick onClick = [this](int slotIndex, bool isLongTap) {
        DoEvent(isLongTap ? TouchEvent::CardLongTap : TouchEvent::Card, {.number = double(slotIndex)});
    };
    scroller->Show<InvenMainCellView>(pageCount,
                                      [getPageParam = std::move(getPageParam), onClick](auto& pageView, int pageIndex) {
                                          pageView.Refresh(getPageParam(pageIndex), onClick);
                                      });
}

void InvenMainView::JumpToDataIndex(int dataIndex, bool isTween) {
    // In C++ the remainder of a negative number is negative, hence the added count: with 5 pages,
    // -1 gives -1 + 5 = 4, and 5 gives 0. An empty scroller is skipped, which also avoids a
    // division by zero.
    if (const int count = scroller->count()) scroller->JumpToItem((dataIndex % count + count) % count, isTween);
}

}
