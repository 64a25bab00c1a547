#include "screens/store/shop/store_items_view.h"

namespace velmorine {

void StoreItemsView::SetSlot(int maxCount, Source source, OnIndex onBuy) {
    onBuy_ = std::move(onBuy);
    ShowInTheMiddle<StoreItem>(*scroller, maxCount, [this, source = std::move(source)](StoreItem& item, int cell) {
        item.Refresh(source(ProductIn(cell)));
    });
}

void StoreItemsView::OnBuy(StoreItem& item) {
    if (const auto listener = onBuy_) listener(ProductIn(item.object().tag));
}

}
