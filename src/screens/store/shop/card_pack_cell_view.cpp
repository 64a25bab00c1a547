/*
 * Fills store cells that each offer a group of card packs. StoreCardPackView::SetSlot gives the
 * list a callback that refreshes a cell, and the cell passes one Param to each child view in use.
 * A purchase tap travels back up as a group index and a pack index.
 */
#include "screens/store/shop/card_pack_cell_view.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"
#include "engine_ext/widgets/ui_extension.h"
#include "screens/store/shop/store_items_view.h"
#include "shell/text_format.h"

namespace velmorine {

void CardPackChildItemView::SetParam(const Param& param) {
    constexpr int cardCountTextId = 30410091;
    pull->text = FormatText(LocaleControl::GetString(cardCountTextId), {int64_t{param.pullNum}});
    priceText->text = param.price;
    // Hides the image if there is no path, so that an icon set by an earlier call can't stay
    // visible.
    icon->object().SetActive(bool(param.iconPath));
    if (param.iconPath) URLsControl::SetCdnTexture(icon, param.iconPath);
}

void CardPackCellView::Refresh(const Param& param, BuyPackCallback onBuy, IndexCallback onDetail) {
    onBuy_ = std::move(onBuy), onDetail_ = std::move(onDetail);
    storeItem->Refresh(param.itemParam);
    detailButton->SetActive(param.hasDetail);
    timeLimitObj->SetActive(param.endTime.has_value());
    headerText->text = param.header;
    if (param.endTime) timeText->Run(*param.endTime);
    else timeText->Stop();
    // The number of child views limits what is shown: with 3 views and 2 packs the last view is
    // hidden, while packs beyond the last view don't appear.
    for (size_t i = 0; i < childItemView.size(); ++i) {
        const bool hasPack = i < param.itemDataList.size();
        childItemView[i]->object().SetActive(hasPack);
        if (hasPack) childItemView[i]->SetParam(param.itemDataList[i]);
    }
}

void CardPackCellView::OnBuy(CardPackChildItemView& pack) {
    // Finds the index by comparing addresses, because a child view doesn't store its own position.
    const auto it = std::ranges::find(childItemView, &pack, [](const auto& view) { return &*view; });
    onBuy_({object().tag, int(it - childItemView.begin())});
}

void StoreCardPackView::SetSlot(int groupCount, ParamGetter getParam, CardPackCellView::BuyPackCallback onBuy,
                                CardPackCellView::IndexCallback onDetail) {
    // The callback holds copies of the getter and listeners, because it can run after SetSlot has
    // returned.
    ShowCentered<CardPackCellView>(*scroller, groupCount, [=](CardPackCellView& cell, int index) {
        cell.Refresh(getParam(index), onBuy, onDetail);
    });
}

}
