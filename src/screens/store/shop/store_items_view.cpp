#include "screens/store/shop/store_items_view.h"

namespace velmorine {

void StoreItemsView::SetSlot(int productCount, ParamGetter getParam, IndexCallback onBuy) {
    // The list is horizontal, so `columns` is the number of rows.
    ShowCentered<StoreItem>(*scroller, productCount, [=, rowCount = scroller->columns](StoreItem& item, int cellIndex) {
        const int productIndex = GetProductIndex(cellIndex, productCount, rowCount);
        item.Refresh(getParam(productIndex));
        item.SetOnClickListener([=] { onBuy(productIndex); });
    });
}

}
