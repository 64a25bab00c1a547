#include "screens/cards/book/card_album_cell_view.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void CardAlbumCellView::SetData(const Param& param, OnClick callback) {
    callback_ = std::move(callback);
    if (shown_ != param.cardImagePath.Url() || !cardRawImage->texture)  // reloading the same image would flicker
        WWWManaged::SetCdnTexture(cardRawImage, param.cardImagePath);
    shown_ = param.cardImagePath.Url();
    valueText->text = std::to_string(param.value), valueMaxText->text = std::to_string(param.valueMax);
    newIcon->SetActive(param.isNew), lockObject->SetActive(param.isLock);
}

void CardBookCardListView::SetSlot(int cardCount, CardChangedDelegate source) {
    scroller->Show<CardAlbumCellView>(cardCount,
                                      [this, source = std::move(source)](CardAlbumCellView& cell, int index) {
                                          const auto param = source(index);
                                          cell.object().visible = param.has_value();
                                          if (param) cell.SetData(*param, [this](int card) { OnCard(card); });
                                      });
}

}
