/*
 * Fills the ranking screen from the shared event info, one cell for each ranking entry, and keeps
 * the update button's countdown current. Refresh runs when new data arrives, while Update polls
 * the waiting time and switches between a usable button and the remaining time. Lookups of songs,
 * artists and profiles may find nothing, in which case the texts are blank or the markers hidden.
 */
#include "screens/events/title_jack/title_jack_event_view.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/tables/profiles.h"
#include "shell/text_format.h"
#include "state/cards/book_charts.h"
#include "state/music/songs.h"

#include <algorithm>

namespace velmorine {

// Compares chart codes, so different profiles with the same code mark the same member. The result
// is false if the player isn't signed in, has no profile code or has an unknown one.
static bool IsFavorite(const Artist& member) {
    const UserEntity* player = SignedInUser();
    const Profile* profile =
        player && player->profileCode ? ProfileDataWrapper::GetData(*player->profileCode) : nullptr;
    return profile && profile->ChartCode() == member.ChartCode();
}

void TitleJackEventRankingCellView::Refresh(const TitleJackEventRanking& ranking, const std::string& pointText) {
    URLsControl::SetCdnTexture(artistImage, ranking.ArtistImage());
    point->text = pointText;
    // The state's numeric value is the sprite index, so the order of the sprites must follow the
    // enum.
    UIExtension::SetSprite(mark, markSprites->GetSpriteCache(int(ranking.state)));
    const Artist* artist = ArtistDataWrapper::GetData(ranking.ArtistID);
    favoriteMember->SetActive(artist && IsFavorite(*artist));
    artistName->text = artist ? artist->Name() : "", artistRealName->text = artist ? artist->RealName() : "";
    colorbar->object().SetActive(artist);
    if (artist) colorbar->color = artist->ColorCode();
}

void TitleJackEventView::Refresh() {
    constexpr int titleTextId = 32030000, hiddenPointsTextId = 32030002;
    // Callers must make sure that the event info exists.
    const TitleJackEventInfo& eventInfo = *TitleJackEventControl::EventInfo;
    title->text = LocaleControl::GetString(titleTextId);
    const Song* song = eventInfo.Data() ? MusicDataWrapper::GetData(eventInfo.Data()->data.musicID) : nullptr;
    music->text = song ? song->MusicName() : "";
    // Loops over the cells, not the entries: with five cells and three entries, the last two cells
    // are hidden, while entries beyond the last cell aren't shown.
    for (size_t i = 0; i < cellViews.size(); ++i) {
        cellViews[i]->object().SetActive(i < eventInfo.RankingList.size());
        if (i >= eventInfo.RankingList.size()) continue;
        const TitleJackEventRanking& ranking = eventInfo.RankingList[i];
        cellViews[i]->Refresh(ranking, eventInfo.IsSecretTime()
                                           ? LocaleControl::GetString(hiddenPointsTextId)
                                           : StringExtension::ToCommaSeparatedStringL(ranking.Point));
    }
    updateObject->SetActive(eventInfo.ShowAutoUpdate());
}

void TitleJackEventView::Update() {
    SceneView::Update();
    constexpr int timeFormatTextId = 32030003;
    const bool canUpdate = TitleJackEventControl::CanUpdateTime();
    updateButton->SetUsable(canUpdate);
    RemainingTimeText->object().SetActive(!canUpdate);
    // The division drops fractions of a second, and the maximum stops the countdown at zero. 125
    // seconds are shown as 2 and 5.
    const int64_t remainingSeconds =
        std::max<int64_t>(0, TitleJackEventControl::GetUpDateTime() / std::chrono::seconds(1));
    if (!canUpdate)
        RemainingTimeText->text =
            FormatText(LocaleControl::GetString(timeFormatTextId), {remainingSeconds / 60, remainingSeconds % 60});
}

}
