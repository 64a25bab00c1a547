#pragma once
#include "host/canvas/list.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// Products of one kind side by side, in one row or two, that are read from left to right. As long as there is room for
// all, they stand in the middle.
class StoreItemsView : public View {
public:
    using Source = std::function<StoreItem::Param(int index)>;
    using OnIndex = std::function<void(int index)>;
    void SetSlot(int maxCount, Source source, OnIndex onBuy);

    // The product in a cell of the list, which fills one column after the other.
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

// Fills a list that lies across, and stays where the player has moved it to.
template <class Row> void ShowInTheMiddle(host::List& list, int count, std::function<void(Row& row, int index)> fill) {
    const float position = list.Position();
    list.padding.left = list.padding.right;
    list.Show<Row>(count, std::move(fill));
    const float room = list.ViewLength() - list.ContentLength();
    if (room > 0) list.padding.left += room / 2;
    list.Reload(position);
}

}
