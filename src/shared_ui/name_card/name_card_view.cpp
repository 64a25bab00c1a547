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

static void ShowPicture(host::RawImage* image, const WWWFile::DownloadPath& path) {
    image->object().SetActive(bool(path));
    if (path) URLsControl::SetCdnTexture(image, path);
}

void NameCardView::Refresh(const User& player, bool isSigned) {
    const Profile* profile = player.ProfileData();
    const Artist* artist = profile ? profile->ArtistData() : nullptr;
    ShowPicture(profileImage, profile ? profile->IconImagePath() : WWWFile::DownloadPath());
    ShowPicture(nameImage, artist ? artist->NameCardNameImagePath() : WWWFile::DownloadPath());
    ShowPicture(signatureImage, artist && isSigned ? artist->NameCardSignImagePath() : WWWFile::DownloadPath());
    artistImage->color = artist ? artist->ColorCode() : host::Palette("haze");
    artistName->text = artist ? artist->NonLatinName() : "";
    artistName->object().SetActive(!artistName->text.empty());  // if it is empty, the image contains the name

    const UserLevel* level = UserLevelDataWrapper::GetData(int16_t(player.Level()));
    nickname->text = ToPlainText(player.Name()), condition->text = ToPlainText(player.ConditionMessage());
    rank->text = std::to_string(player.Level()), userTitle->text = level ? level->Title() : "";

    const bool hasNations = ShowsNations();
    const Nation* from = hasNations ? player.NationData() : nullptr;
    ShowPicture(nationImage, from ? from->IconImagePath() : WWWFile::DownloadPath());
    nation->text = from ? from->Name() : "";
    if (Background_Japan) Background_Japan->SetActive(hasNations);
    if (Background_Taiwan) Background_Taiwan->SetActive(!hasNations);
}

void NameCardView::RefreshBack(const std::vector<NameCardStatistics>& statistics) {
    constexpr int playedTimes = 30800014;
    const auto find = [&](StatisticsType type) {  // returns null if there is no entry of that type
        const auto entry =
            std::find_if(statistics.rbegin(), statistics.rend(), [=](auto& each) { return each.Type == type; });
        return entry == statistics.rend() ? nullptr : &*entry;
    };
    const NameCardStatistics* best = find(StatisticsType::HighestCardLevel);
    if (card) ShowCard(best ? best->Card.get() : nullptr);
    if (bestScore.image) ShowSong(bestScore, find(StatisticsType::BestScore));
    if (mostPlay.image) ShowSong(mostPlay, find(StatisticsType::MostPlayedMusic), playedTimes);
    ShowCardEffect();
}

void NameCardView::ShowCard(const Card* best) {
    constexpr int grade = 30800015;
    constexpr std::string_view grades = "CBASRN";
    card->object().SetActive(best);
    bestCardName->text = bestCardGrade->text = "";
    if (!best) return;
    card->Refresh(GetCardLargeParam(*best, true));
    bestCardName->text = best->ArtistName();
    if (const auto index = size_t(best->Grade()); index < grades.size())
        bestCardGrade->text = FormatText(LocaleControl::GetString(grade), {std::string(1, grades[index])});
}

void NameCardView::ShowSong(const SongPart& part, const NameCardStatistics* song, int64_t countText) {
    constexpr int none = 20403123;
    const auto album = song ? song->AlbumPath() : WWWFile::DownloadPath();
    const Song* row = album ? MusicDataWrapper::GetData(song->music) : nullptr;
    ShowPicture(part.image, album);
    part.title->text = part.number->text = song ? LocaleControl::GetString(none) : "";
    if (!row) return;
    const std::string count = StringExtension::ToCommaSeparatedStringI(song->Count);
    part.title->text = row->MusicName();
    part.number->text = countText ? FormatText(LocaleControl::GetString(countText), {count}) : count;
}

void NameCardView::ControlCardEffect() {
    isReverse_ = !isReverse_;
    SetEffect(isReverse_);
}

void NameCardView::SetEffect(bool isShown) {
    if (!card) return;
    if (isShown) card->ShowEffect();
    else card->HideEffect();
}

}
