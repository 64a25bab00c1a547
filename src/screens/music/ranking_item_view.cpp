/*
 * Fills one place of a ranking and connects the scrolling list to the listener that supplies the
 * data for each rank.
 */
#include "screens/music/ranking_item_view.h"

#include "basic/config_control.h"
#include "basic/urls_control.h"

namespace velmorine {

void MusicRankingItemView::Refresh(const Param& param) {
    // Places count from 1 but sprites from 0, so place 1 uses sprite 0. A place without a sprite
    // shows its number instead.
    const SpriteCache* mark = rankingSprites->GetSpriteCache(param.ranking - 1);
    rankingImage->object().SetActive(mark), rankingText->object().SetActive(!mark);
    UIExtension::SetSprite(rankingImage, mark);
    rankingText->text = std::to_string(param.ranking);

    entry->SetActive(param.isEntry), noEntry->SetActive(!param.isEntry);
    nation->object().parent()->SetActive(!ConfigControl::GetSafe(false, GameConfig::TAIWAN_IS_OPEN));
    // The rest describes a player, so an empty place skips it.
    if (!param.isEntry) return;
    if (card) card->object().SetActive(param.cardParam.has_value());
    if (card && param.cardParam) card->Refresh(*param.cardParam);
    URLsControl::SetCdnTexture(nation, param.nationPath), URLsControl::SetCdnTexture(profile, param.profilePath);
    nickname->text = param.nickname, score->text = param.score;
}

void MusicRankingScrollView::SetSlot(int count, Listener listener) {
    scroller->Show<MusicRankingItemView>(
        count, [this, listener = std::move(listener)](MusicRankingItemView& item, int index) {
            // Row 0 is rank 1, because rank 0 is the first place, which isn't in this list.
            const int rank = index + 1;
            item.SetItem(listener(rank), [this, rank] { DoEvent(TouchEvent::User, {.number = double(rank)}); });
        });
}

}
