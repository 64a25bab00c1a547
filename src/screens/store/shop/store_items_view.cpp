#include "screens/store/shop/store_items_view.h"

namespace velmorine {

void StoreItemsView::SetSlot(int maxCount, Source source, OnIndex onBuy) {
    ShowCentered<StoreItem>(*scroller, maxCount, [=, rows = scroller->columns](StoreItem& item, int cell) {
        const int productIndex = GetProductIndex(cell, maxCount, rows);
        item.Refresh(source(productIndex));
        item.SetOnClickListener([=] { onBuy(productIndex); });
    });
}

}
