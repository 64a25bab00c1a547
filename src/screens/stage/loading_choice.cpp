/*
 * Turns the current selection into what loading needs: a PlaySetup with the song's installed
 * files, miss limits and cards, and the pictures to show during play. Both functions read shared
 * selection state, so the selection must be made before they are called. DeleteCorruptFiles() goes
 * the other way, from the loaded data back to the files on the device.
 */
#include "screens/stage/loading_choice.h"

#include "engine_ext/remote/cache_file.h"
#include "masterdata/tables/extra_resources.h"
#include "play/loading/game_control.h"
#include "state/account/login_control.h"
#include "state/account/tutorial_control.h"
#include "state/cards/inventory_control.h"
#include "state/events/collect_event_control.h"
#include "state/music/songs.h"

namespace velmorine {

static PlaySong SelectedPlaySong() {
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    // An unknown code gives an empty PlaySong.
    if (!song) return {};
    const auto getInstalledUri = &WWWFile::DownloadPath::GetFileInstalledUri;
    return {.code = song->Code(),
            .title = song->MusicName(),
            .chart = getInstalledUri(song->SeqDownloadPath(GameControl::SelectedDifficult)),
            .sound = getInstalledUri(song->SoundDownloadPath()),
            .attribute = song->data.attribute,
            .isHighQuality = song->data.highQuality,
            .ThreeStarMaxMiss = song->data.threeStarMaxMiss,
            .TwoStarMaxMiss = song->data.twoStarMaxMiss,
            .OneStarMaxMiss = song->data.oneStarMaxMiss};
}

PlaySetup SelectedPlaySetup() {
    PlaySetup setup =
        GameControl::MakePlaySetup(SelectedPlaySong(), LoginControl::IsLogined(), !TutorialControl::IsCompleted());
    // The cards depend on the song, so this needs the finished setup.
    setup.cards = InventoryControl::GetIngameCards(setup.song.code);
    return setup;
}

PlayPictures SelectedPlayPictures() {
    PlayPictures pictures;
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    // The first match wins: calibration comes before the QV background, and that before the song's
    // own image. If none applies, the path stays empty.
    if (GameControl::PlayMode == PLAYMODE_TYPE::AutoSync)
        pictures.background = ExtraResourceDataWrapper::GetPath(ExtraResourceCodes::AUTO_SYNC);
    else if (GameControl::SelectedMusicLiveMode == GAMELIVEMODE_TYPE::QV_MODE)
        pictures.background = ExtraResourceDataWrapper::GetPath(ExtraResourceCodes::QV_MODE_BACKGROUND_PATH);
    else if (song) pictures.background = song->BackgroundImagePath();
    pictures.collectIcon = CollectEventControl::GetCollectEventItemIconPath();
    // Empty slots are skipped, but a card without data still adds an empty path. Five slots, of
    // which one is empty and one holds a card without data, give 4 entries, one of them empty.
    if (const Unit* unit = InventoryControl::SelectedUnit())
        for (const CardRef& card : unit->cards)
            if (card) pictures.cutins.push_back(card->Data ? card->Data->CutinImagePath() : WWWFile::DownloadPath());
    return pictures;
}

void DeleteCorruptFiles(const IngameLoadingDatas& loadedData) {
    // Goes by the song that was loaded rather than by the current selection, and so does the
    // difficulty below.
    const Song* song = MusicDataWrapper::GetData(loadedData.setup.song.code);
    if (!song) return;
    // Sound and chart are checked separately, so a file that loaded well is kept.
    if (!loadedData.LoadedAudio) WWWFile::RemoveFile(song->SoundDownloadPath().FilePath());
    if (!loadedData.LoadedSequencer) WWWFile::RemoveFile(song->SeqDownloadPath(loadedData.setup.difficulty).FilePath());
}

}
