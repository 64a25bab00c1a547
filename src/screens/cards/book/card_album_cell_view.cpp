/*
 * Fills the cells of the card list on demand. For each index the list asks getCardParam for the
 * data, and the cell hides itself if there is none. A tap travels back through OnCard, which
 * raises CardDetail with the index.
 */
#include "screens/cards/book/card_album_cell_view.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void CardAlbumCellView::SetData(const Param& param, OnClick onClick) {
    onClick_ = std::move(onClick);
    const auto& imageUrl = param.cardImagePath.Url();
    if (shownImageUrl_ != imageUrl || !cardRawImage->texture)  // loading the same image again would make it flicker
        WWWManaged::SetCdnTexture(cardRawImage, param.cardImagePath);
    shownImageUrl_ = imageUrl;
    valueText->text = std::to_string(param.value), valueMaxText->text = std::to_string(param.valueMax);
    newIcon->SetActive(param.isNew), lockObject->SetActive(param.isLock);
}

void CardBookCardListView::SetSlot(int cardCount, CardChangedDelegate getCardParam) {
    // The list keeps this callback after SetSlot returns, so anything that getCardParam captures
    // must live as long.
    scroller->Show<CardAlbumCellView>(
        cardCount, [this, getCardParam = std::move(getCardParam)](CardAlbumCellView& cell, int index) {
            const auto param = getCardParam(index);
            cell.object().visible = param.has_value();
            if (param) cell.SetData(*param, [this](int cardIndex) { OnCard(cardIndex); });
        });
}

}
