#pragma once
#include "host/canvas/list.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// Shows a tab's products in two rows, centred if they all fit.
class StoreItemsView : public View {
public:
    using ParamGetter = std::function<StoreItem::Param(int index)>;
    using IndexCallback = std::function<void(int index)>;
    void SetSlot(int productCount, ParamGetter getParam, IndexCallback onBuy);

    // Converts a cell index to a product index. Cells are numbered column by column, but products row by row.
    static int GetProductIndex(int cellIndex, int productCount, int rowCount) {
        if (rowCount < 2) return cellIndex;
        return cellIndex % 2 * ((productCount + 1) / 2) + cellIndex / 2;
    }
    static void VisitFields(auto& visit) {
        using Self = StoreItemsView;
        View::VisitFields(visit), visit("scroller", &Self::scroller);
    }

private:
    Ref<host::List> scroller;
};

// Fills a horizontal list and centres its contents if they fit. Keeps the scroll position.
template <class Cell>
void ShowCentered(host::List& list, int count, std::function<void(Cell& cell, int index)> fillCell) {
    const float scrollPosition = list.Position();
    list.padding.left = list.padding.right;
    list.Show<Cell>(count, std::move(fillCell));
    const float freeWidth = list.ViewLength() - list.ContentLength();
    if (freeWidth > 0) list.padding.left += freeWidth / 2;
    list.Reload(scrollPosition);
}

}
