#pragma once
#include "host/canvas/list.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// The products of a tab, in one or two rows that read from left to right. They are centred if all of them fit.
class StoreItemsView : public View {
public:
    using Source = std::function<StoreItem::Param(int index)>;
    using OnIndex = std::function<void(int index)>;
    void SetSlot(int maxCount, Source source, OnIndex onBuy);

    // Converts the index of a cell to that of its product: the list fills its columns first, but products go row by
    // row.
    static int ProductOf(int cell, int count, int rows) {
        if (rows < 2) return cell;
        return cell % 2 * ((count + 1) / 2) + cell / 2;
    }
    static void Fields(auto& f) {
        using T = StoreItemsView;
        View::Fields(f), f("scroller", &T::scroller);
    }

private:
    Ref<host::List> scroller;
};

// Fills a horizontal list, keeps its scroll position, and centres the rows if all of them fit.
template <class Row> void ShowInTheMiddle(host::List& list, int count, std::function<void(Row& row, int index)> fill) {
    const float position = list.Position();
    list.padding.left = list.padding.right;
    list.Show<Row>(count, std::move(fill));
    const float room = list.ViewLength() - list.ContentLength();
    if (room > 0) list.padding.left += room / 2;
    list.Reload(position);
}

}
