#pragma once
#include "host/canvas/list.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// Shows a tab's products in two rows, centred if they all fit.
class StoreItemsView : public View {
public:
    using Source = std::function<StoreItem::Param(int index)>;
    using OnIndex = std::function<void(int index)>;
    void SetSlot(int maxCount, Source source, OnIndex onBuy);

    // Converts a cell index to a product index. Cells are numbered column by column, but products row by row.
    static int GetProductIndex(int cell, int count, int rows) {
        if (rows < 2) return cell;
        return cell % 2 * ((count + 1) / 2) + cell / 2;
    }
    static void VisitFields(auto& visit) {
        using T = StoreItemsView;
        View::VisitFields(visit), visit("scroller", &T::scroller);
    }

private:
    Ref<host::List> scroller;
};

// Fills a horizontal list, and centres its content if that fits. Keeps the scroll position.
template <class Row> void ShowCentered(host::List& list, int count, std::function<void(Row& row, int index)> fill) {
    const float scrollPosition = list.Position();
    list.padding.left = list.padding.right;
    list.Show<Row>(count, std::move(fill));
    const float freeWidth = list.ViewLength() - list.ContentLength();
    if (freeWidth > 0) list.padding.left += freeWidth / 2;
    list.Reload(scrollPosition);
}

}
