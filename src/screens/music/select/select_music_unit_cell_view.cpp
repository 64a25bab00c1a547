/*
 * Fills one page of a paged unit view with cards, which it fetches through the callback given to
 * SetData.
 */
#include "screens/music/select/select_music_unit_cell_view.h"

namespace velmorine {

void SelectMusicUnitCellView::SetData(int slotsPerPage, RefreshDelegate getPage,
                                      std::function<void(SelectMusicUnitCellView&)> onClick) {
    // With 5 slots per page, page 2 starts at slot 10; a negative count is treated as 0.
    termIndex_ = std::max(slotsPerPage, 0) * dataIndex;
    refreshListener_ = std::move(getPage), callback_ = std::move(onClick);
    RefreshCellView();
}

void SelectMusicUnitCellView::RefreshCellView() {
    // A missing callback or page leaves the cell as it was.
    const auto page = refreshListener_ ? refreshListener_(dataIndex) : std::nullopt;
    if (!page) return;
    SetupItemLayout(page->itemCount);
    for (int i = 0; i < std::min(page->itemCount, int(items.size())); ++i) {
        const auto cardParam = page->cardRefreshListener(i + termIndex_);
        items[i].card->object().SetActive(cardParam.has_value());
        if (cardParam) items[i].card->Refresh(*cardParam);
    }
}

void SelectMusicUnitCellView::SetupItemLayout(int itemCount) {
    // Counts from 3 to 7 use the entry at count minus 1, so 5 items use entry 4; other counts use
    // entry 0.
    row->spacing = itemLayouts.at(itemCount >= 3 && itemCount <= 7 ? itemCount - 1 : 0);
    for (int i = 0; i < int(items.size()); ++i) items[i].transform->SetActive(i < itemCount);
}

}
