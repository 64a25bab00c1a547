/*
 * Fills both sides of a name card from a player's data and statistics. Refresh does the front and
 * RefreshBack the back, and neither needs the other to run first. Downloaded images go through
 * ShowImage, which hides those without a path. The widgets on the back are optional in the layout,
 * so they are checked before use. isReverse_ remembers which side faces up and decides whether the
 * best card's effect is shown.
 */
#include "shared_ui/name_card/name_card_view.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "foundation/text/plain_text.h"
#include "host/draw/palette.h"
#include "masterdata/tables/shown_nations.h"
#include "shell/text_format.h"
#include "state/music/songs.h"

#include <algorithm>

namespace velmorine {

// An empty path hides the whole object, so a reused view can't keep showing the previous player's
// image.
static void ShowImage(host::RawImage* image, const WWWFile::DownloadPath& path) {
    image->object().SetActive(bool(path));
    if (path) URLsControl::SetCdnTexture(image, path);
}

void NameCardView::Refresh(const User& player, bool isSigned) {
    const Profile* profile = player.ProfileData();
    // Null carries on from here: without a profile there is no artist, so the name and signature
    // images are hidden and the tint falls back to a palette colour.
    const Artist* artist = profile ? profile->ArtistData() : nullptr;
    ShowImage(profileImage, profile ? profile->IconImagePath() : WWWFile::DownloadPath());
    ShowImage(nameImage, artist ? artist->NameCardNameImagePath() : WWWFile::DownloadPath());
    ShowImage(signatureImage, artist && isSigned ? artist->NameCardSignImagePath() : WWWFile::DownloadPath());
    artistImage->color = artist ? artist->ColorCode() : host::Palette("haze");
    artistName->text = artist ? artist->NonLatinName() : "";
    artistName->object().SetActive(!artistName->text.empty());  // the image already contains the name in Latin letters

    const UserLevel* userLevel = UserLevelDataWrapper::GetData(int16_t(player.Level()));
    nickname->text = ToPlainText(player.Name()), condition->text = ToPlainText(player.ConditionMessage());
    rank->text = std::to_string(player.Level()), userTitle->text = userLevel ? userLevel->Title() : "";

    const bool showsNations = AreNationsShown();
    // Also null while nations aren't shown, so that case takes the same path as a player without a
    // nation.
    const Nation* playerNation = showsNations ? player.NationData() : nullptr;
    ShowImage(nationImage, playerNation ? playerNation->IconImagePath() : WWWFile::DownloadPath());
    nation->text = playerNation ? playerNation->Name() : "";
    if (Background_Japan) Background_Japan->SetActive(showsNations);
    if (Background_Taiwan) Background_Taiwan->SetActive(!showsNations);
}

void NameCardView::RefreshBack(const std::vector<NameCardStatistics>& statistics) {
    constexpr int playCountTextId = 30800014;
    const auto findLastEntry = [&](StatisticsType type) {  // null if there is no entry of this type
        // Searches from the end, so the last of several entries of one type wins.
        const auto found = std::find_if(statistics.rbegin(), statistics.rend(),
                                        [=](auto& candidate) { return candidate.Type == type; });
        return found == statistics.rend() ? nullptr : &*found;
    };
    const NameCardStatistics* bestCardEntry = findLastEntry(StatisticsType::HighestCardLevel);
    if (card) ShowCard(bestCardEntry ? bestCardEntry->Card.get() : nullptr);
    if (bestScore.image) ShowSong(bestScore, findLastEntry(StatisticsType::BestScore));
    if (mostPlay.image) ShowSong(mostPlay, findLastEntry(StatisticsType::MostPlayedMusic), playCountTextId);
    // Comes after ShowCard, which refreshes the card with animation on, to bring the effect back
    // in line with the side that faces up.
    ShowCardEffect();
}

void NameCardView::ShowCard(const Card* bestCard) {
    constexpr int gradeTextId = 30800015;
    constexpr std::string_view gradeLetters = "CBASRN";
    card->object().SetActive(bestCard);
    bestCardName->text = bestCardGrade->text = "";
    if (!bestCard) return;
    card->Refresh(GetCardLargeParam(*bestCard, /*isAnimation=*/true));
    bestCardName->text = bestCard->ArtistName();
    // Grade 0 gives C, 3 gives S and 5 gives N. Any other grade leaves the text empty; a negative
    // one becomes a huge index and fails the same test.
    if (const auto index = size_t(bestCard->Grade()); index < gradeLetters.size())
        bestCardGrade->text = FormatText(LocaleControl::GetString(gradeTextId), {std::string(1, gradeLetters[index])});
}

// Without an entry, both texts are blank. With an entry but no album path or no matching song,
// both show the text of noSongTextId. Otherwise they show the song's name and its count, which
// stands alone if countTextId is 0, as for the best score.
void NameCardView::ShowSong(const SongWidgets& widgets, const NameCardStatistics* statistics, int64_t countTextId) {
    constexpr int noSongTextId = 20403123;
    const auto albumPath = statistics ? statistics->AlbumPath() : WWWFile::DownloadPath();
    const Song* song = albumPath ? MusicDataWrapper::GetData(statistics->music) : nullptr;
    ShowImage(widgets.image, albumPath);
    widgets.title->text = widgets.number->text = statistics ? LocaleControl::GetString(noSongTextId) : "";
    if (!song) return;
    const std::string count = StringExtension::ToCommaSeparatedStringI(statistics->Count);
    widgets.title->text = song->MusicName();
    widgets.number->text = countTextId ? FormatText(LocaleControl::GetString(countTextId), {count}) : count;
}

// Only toggles a flag that starts on the front, so a missed or doubled call leaves the effect on
// the wrong side.
void NameCardView::ControlCardEffect() {
    isReverse_ = !isReverse_;
    SetCardEffectVisible(isReverse_);
}

void NameCardView::SetCardEffectVisible(bool isShown) {
    if (!card) return;
    if (isShown) card->ShowEffect();
    else card->HideEffect();
}

}
