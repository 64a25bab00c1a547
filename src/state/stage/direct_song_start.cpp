/*
 * Starts a song without going through the song selection. Start() fills in the GameControl choices
 * that the loading scene needs and opens it, while StartIfUnlocked() first checks the song and
 * otherwise falls back to the selection screen.
 */
#include "state/stage/direct_song_start.h"

#include "foundation/log.h"
#include "play/loading/game_control.h"
#include "shell/scene/scene_control.h"
#include "state/cards/inventory_control.h"
#include "state/music/select_music_control.h"
#include "state/stage/stage_records.h"

namespace velmorine {

void DirectSongStart::Start(int16_t songCode, Difficult difficulty) {
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
    GameControl::SelectedMusicLiveMode = GAMELIVEMODE_TYPE::IMAGE_MODE;
    GameControl::SelectedMusicCode = songCode, GameControl::SelectedDifficult = difficulty;
    using Inventory = InventoryControl;
    if (!Inventory::isEquipUnitCards()) {  // the song selection normally rejects an empty unit
        Inventory::AutoEquip(Inventory::SelectedUnitCode(), Inventory::AnyAttribute);
        Inventory::SetCardList(Inventory::SelectedUnitCode());
    }
    SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
}

host::Routine DirectSongStart::StartIfUnlocked(int16_t songCode, Difficult difficulty) {
    // Awaited first, so that the lock check below runs after the stage status request.
    co_await StageRecords::GetStageStatus();
    const Song* song = MusicDataWrapper::GetData(songCode);
    if (song && !SelectMusicControl::isLock(*song, difficulty)) co_return Start(songCode, difficulty);
    if (!song) Log("song {} does not exist", songCode);
    else Log("song {} is locked: clear the previous song first", songCode);
    // These are set before the scene opens. A missing song is passed as -1 with
    // ForcedSelectMusicInfo off; a locked one keeps its code.
    GameControl::ForceSelectedMusicCode = song ? songCode : int16_t(-1),
    GameControl::ForceSelectDifficult = int16_t(difficulty);
    SelectMusicControl::ForcedSelectMusicInfo = song != nullptr;
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
}

}
