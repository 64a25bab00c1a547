#include "screens/store/shop/store_items_view.h"

namespace velmorine {

void StoreItemsView::SetSlot(int maxCount, ParamSource getParam, OnIndex onBuy) {
    ShowCentered<StoreItem>(*scroller, maxCount, [=, rowCount = scroller->columns](StoreItem& item, int cellIndex) {
        const int productIndex = GetProductIndex(cellIndex, maxCount, rowCount);
        item.Refresh(getParam(productIndex));
        item.SetOnClickListener([=] { onBuy(productIndex); });
    });
}

}
