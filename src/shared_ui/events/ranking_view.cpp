/*
 * Turns leaderboard rows into display parameters and applies them to the widgets of a row.
 * MakeParam copies what is needed out of the ranking data. Refresh then shows the medal or rank
 * number, which vacant ranks have too, passes on to ShowPlayer unless the rank is vacant, and
 * calls OnRefresh last, so derived classes see the finished row.
 */
#include "shared_ui/events/ranking_view.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "foundation/text/plain_text.h"
#include "masterdata/tables/shown_nations.h"
#include "shared_ui/events/medal.h"

namespace velmorine {

// Leaves `isEntry` true and `cardParam` empty; a caller that wants a vacant row or a card sets
// them afterwards.
RankingView::Param RankingView::MakeParam(const RankingRow& row) {
    const Ranking& playerEntry = row.ranking;
    Param param{.ranking = row.rank, .nationPath = playerEntry.User.NationImagePath()};
    if (const Profile* profile = playerEntry.User.ProfileData()) param.profilePath = profile->SmallFaceImagePath();
    param.nickname = playerEntry.User.Name(), param.score = StringExtension::ToCommaSeparatedStringL(playerEntry.Score);
    param.isMe = playerEntry.IsMe(), param.isZero = playerEntry.Score == 0, param.state = row.state;
    param.isUser = playerEntry.User.ObjectId() != -1;
    return param;
}

static void SetActiveIfBound(host::SceneObject* object, bool active) {
    if (object) object->SetActive(active);
}

void RankingView::Refresh(const Param& param) {
    ShowMedal(rankingImage, *rankingSprites, *rankingText, param.ranking);
    rankingText->text = std::to_string(param.ranking);

    SetActiveIfBound(entry, param.isEntry), SetActiveIfBound(noEntry, !param.isEntry), SetActiveIfBound(me, param.isMe);
    nation->object().parent()->SetActive(AreNationsShown() && param.nationPath);
    // A vacant row keeps the previous player's texts and images, which are hidden through `entry`
    // if the layout has it.
    if (param.isEntry) ShowPlayer(param);
    OnRefresh(param);
}

void RankingView::ShowPlayer(const Param& param) {
    if (card) card->object().SetActive(param.cardParam.has_value());
    if (card && param.cardParam) card->Refresh(*param.cardParam);
    URLsControl::SetCdnTexture(nation, param.nationPath), URLsControl::SetCdnTexture(profile, param.profilePath);
    nickname->text = ToPlainText(param.nickname), score->text = param.score;

    // Both colours are assigned explicitly, so a view that is refreshed with another player loses
    // the old highlight.
    if (me) {
        score->color = param.isMe ? meColor : basicColor;
        if (zeroBar) zeroBar->color = score->color;
    }
    if (mark && markSprites) {
        mark->object().SetActive(param.state != RankState::None);
        UIExtension::SetSprite(mark, markSprites->GetSpriteCache(param.state));
    }
    // The bar replaces a score of 0. Layouts without a bar keep showing the score text.
    if (zeroBar) zeroBar->object().SetActive(param.isZero), score->object().SetActive(!param.isZero);
}

}
