/*
 * Labels the section buttons of the start panel and fills their tiles with small cards.
 */
#include "screens/cards/inventory/inven_top_view.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void InvenTopView::Initialize(const WWWFile::DownloadPath& imagePath, const Texts& texts) {
    WWWManaged::SetCdnTexture(image, imagePath);
    const std::pair<ExpandButton*, const std::string&> buttons[] = {
        {btnUnit, texts.unit},       {btnInfo, texts.info}, {btnLevelup, texts.levelup},
        {btnUpgrade, texts.upgrade}, {btnSell, texts.sell}, {btnAlbum, texts.album}};
    // Hides the album's icon too, so UpdateAlbumNewMark has to be called after this to have a
    // lasting effect.
    for (auto& [button, text] : buttons) button->SetText(text), button->SetIconVisible(false);
}

void InvenTopView::ShowCards(TouchEvent section, const CardList& cards) {
    // The enum value is the index, so `tiles` must follow the order of TouchEvent and have an
    // entry for the section; the access is unchecked.
    Tile& tile = tiles[size_t(section)];
    for (size_t i = 0; i < tile.cards.size(); ++i) {
        // With 3 card views and 2 cards, the third view is hidden; cards beyond the last view are
        // ignored.
        tile.cards[i]->object().SetActive(i < cards.size());
        if (i < cards.size()) tile.cards[i]->Refresh(GetCardSmallParam(*cards[i]));
    }
    if (tile.sign) tile.sign->SetActive(cards.empty());
}

}
