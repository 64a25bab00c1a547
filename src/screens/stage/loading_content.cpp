/*
 * Gets the loading screen's images ready and fills in its contents. OnPreload() gathers the album,
 * background and card images under the key "Album" and sets a deadline, and PreloadAlbumImages()
 * loads them over several frames. ShowLayout() then picks the calibration layout or the general
 * one with records and cards.
 */
#include "engine_ext/remote/cache_file.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "screens/stage/loading_scene.h"
#include "state/cards/inventory_control.h"
#include "state/music/select_music_control.h"

// The part of IngameLoadingScene that preloads images and fills in the screen's contents.

namespace velmorine {

static const Song* SelectedSong() { return MusicDataWrapper::GetData(GameControl::SelectedMusicCode); }

static host::Routine PreloadAlbumImages(double deadline, std::function<void()> onPreloaded) {
    // The job advances once per frame until it is done or the deadline has passed. The callback
    // runs in both cases, so slow images can't hold up the screen for good.
    for (host::Job preloadJob(PreloadControl::PreloadTexture("Album"));
         preloadJob.Advance() && host::Clock::now < deadline;)
        co_await host::NextFrame();
    onPreloaded();
}

void IngameLoadingScene::OnPreload(std::function<void()> onPreloaded) {
    constexpr double imageTimeoutSec = 5;
    // Set before the early return, because LoadAndStart() also compares the clock with it. A start
    // at 12 seconds gives a deadline of 17.
    imageDeadline_ = host::Clock::now + imageTimeoutSec;
    const Song* song = SelectedSong();
    if (!IsPlayMode(PLAYMODE_TYPE::Game) || !song) return onPreloaded();
    if (const AlbumInfo* album = song->Album()) PreloadControl::AddDownloadPath("Album", album->ImageLargePath());
    const auto backgroundPath = song->BackgroundImagePath();
    if (WWWFile::DownloadPathExists(backgroundPath)) PreloadControl::AddDownloadPath("Album", backgroundPath);
    if (const Unit* unit = InventoryControl::SelectedUnit())
        for (const CardRef& card : unit->cards)
            if (card) card->Preload("Album", false);
    Start(PreloadAlbumImages(imageDeadline_, std::move(onPreloaded)));
}

static IngameLoadingView::Record ToRecord(const RankingUserInfo* rankingEntry) {
    constexpr int noRecordTextId = 30100017;
    // Without an entry, the "no record" text takes the place of the nickname.
    if (!rankingEntry) return {{}, LocaleControl::GetString(noRecordTextId), "-"};
    // The profile code or its table row may be missing; in both cases the image path stays empty.
    const Profile* profile =
        rankingEntry->profileCode ? ProfileDataWrapper::GetData(*rankingEntry->profileCode) : nullptr;
    return {profile ? profile->SmallFaceImagePath() : WWWFile::DownloadPath(), rankingEntry->nickname,
            StringExtension::ToCommaSeparatedStringI(rankingEntry->score)};
}

void IngameLoadingScene::ShowLayout() {
    if (IsPlayMode(PLAYMODE_TYPE::AutoSync)) {
        constexpr int titleTextId = 20102065, messageTextId = 39990010;
        View().ShowSyncLayout(LocaleControl::GetString(titleTextId), LocaleControl::GetString(messageTextId));
        // Hidden for now; LoadSong() shows the button once the song has loaded.
        return View().ShowSyncButton(false);
    }
    IngameLoadingView::Param param{.loadingText = "Now Loading...",
                                   .difficultIndex = int(Difficult(GameControl::SelectedDifficult)),
                                   .isLiveVideo = IsPlayMode(PLAYMODE_TYPE::MoviePlayer),
                                   .worldRecord = ToRecord(SelectMusicControl::GetSelectMusicTopInfo()),
                                   .myRecord = ToRecord(SelectMusicControl::GetSelectMusicMyInfo())};
    // Only done if there is an entry, as the nickname would otherwise replace the "no record"
    // text.
    if (SelectMusicControl::GetSelectMusicMyInfo()) param.myRecord.nickname = UserControl::Nickname();
    if (const Song* song = SelectedSong()) {
        param.musicName = song->MusicName(), param.backgroundPath = song->BackgroundImagePath();
        if (const AlbumInfo* album = song->Album())
            param.albumPath = album->ImageLargePath(), param.albumName = album->Name();
    }
    // A live video is shown without cards, even if a unit is selected.
    const Unit* unit = param.isLiveVideo ? nullptr : InventoryControl::SelectedUnit();
    if (unit)
        for (const CardRef& card : unit->cards)
            if (card) param.cards.push_back(GetCardSmallParam(*card));
    View().ShowGeneralLayout(param);
}

}
