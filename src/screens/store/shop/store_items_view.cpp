#include "screens/store/shop/store_items_view.h"

namespace velmorine {

void StoreItemsView::SetSlot(int maxCount, Source source, OnIndex onBuy) {
    ShowInTheMiddle<StoreItem>(*scroller, maxCount, [=, rows = scroller->columns](StoreItem& item, int cell) {
        const int product = ProductOf(cell, maxCount, rows);
        item.Refresh(source(product));
        item.SetOnClickListener([=] { onBuy(product); });
    });
}

}
