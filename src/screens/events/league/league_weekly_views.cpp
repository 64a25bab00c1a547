/*
 * Copies plain parameter structs into the widgets of the weekly league page and switches between
 * the filled and empty variants of a view. The views keep no copy of the parameters, so new data
 * needs another Refresh().
 */
#include "screens/events/league/league_weekly_views.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "shared_ui/events/remaining_time.h"

namespace velmorine {

void LeagueWeeklyMusicInfoView::Refresh(const Param& param) {
    URLsControl::SetCdnTexture(albumRawImage, param.albumImagePath);
    albumTitle->SetText(param.albumTitle), musicName->SetText(param.musicName);
    albumTitleObject->SetActive(!param.albumTitle.empty());
    score->text = StringExtension::ToCommaSeparatedStringI(param.score);
    noScoreBar->text = param.noScoreText;
    // The score is an int, so the two conditions are exact opposites: 1 shows the number, 0 shows
    // the replacement text.
    score->object().SetActive(param.score > 0), noScoreBar->object().SetActive(param.score < 1);
}

void LeagueWeeklyLeagueInfoView::UpdateRemainingTime(DateTime end, DateTime now) {
    remainingTime->text = FormatCountdown(end, now);
}

void LeagueWeeklyScoreCellView::Refresh(const Param& param) {
    if (param.isClear) {
        URLsControl::SetCdnTexture(album, param.albumPath);
        musicTitle->SetText(param.musicTitle), score->text = param.score;
    } else {
        // Only the half that becomes visible is updated; the other keeps its old content while
        // hidden.
        noEntry->text = param.noEntryText;
    }
    empty->SetActive(!param.isClear), noEmpty->SetActive(param.isClear);
    if (weeklyMusicBorder) weeklyMusicBorder->SetActive(param.isClear);
}

void LeagueWeeklyMyInfoView::Refresh(const Param& param) {
    viewTitle->text = param.viewTitle, totalScoreTitle->text = param.totalScoreTitle;
    totalScore->text = param.totalScore, rewardText->text = param.rewardLabel;
    // Stops at the shorter list. With three cells and two parameters, the third cell keeps what it
    // showed before.
    for (size_t i = 0; i < std::min(scoreItems.size(), param.scoreParams.size()); ++i)
        scoreItems[i]->Refresh(param.scoreParams[i]);
}

}
