/*
 * Starts a chosen song for development without passing through the menus. The choice is written to
 * static fields of GameControl before the next scene opens. The checked path loads the song
 * records first and falls back to the song selection.
 */
#include "state/stage/rehearsal.h"

#include "foundation/log.h"
#include "play/loading/game_control.h"
#include "shell/scene/scene_control.h"
#include "state/cards/inventory_control.h"
#include "state/music/select_music_control.h"
#include "state/stage/stage_records.h"

namespace velmorine {

void Rehearsal::Start(int16_t song, Difficult difficulty) {
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
    GameControl::SelectedMusicLiveMode = GAMELIVEMODE_TYPE::IMAGE_MODE;
    GameControl::SelectedMusicCode = song, GameControl::SelectedDifficult = difficulty;
    using Inventory = InventoryControl;
    if (!Inventory::isEquipUnitCards()) {  // a song can't be played without cards
        Inventory::AutoEquip(Inventory::SelectedUnitCode(), -1);
        Inventory::SetCardList(Inventory::SelectedUnitCode());
    }
    SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
}

host::Routine Rehearsal::StartIfOpen(int16_t song, Difficult difficulty) {
    // The records come first, since a song's lock depends on whether the previous song was
    // cleared.
    co_await StageRecords::GetStageStatus();
    const Song* chosen = MusicDataWrapper::GetData(song);
    if (chosen && !SelectMusicControl::isLock(*chosen, difficulty)) co_return Start(song, difficulty);
    if (!chosen) Log("song {} does not exist", song);
    else Log("song {} is locked: clear the previous song first", song);
    // For an unknown song the code is -1 and ForcedSelectMusicInfo is false; the difficulty is
    // passed on either way.
    GameControl::ForceSelectedMusicCode = chosen ? song : int16_t(-1),
    GameControl::ForceSelectDifficult = int16_t(difficulty);
    SelectMusicControl::ForcedSelectMusicInfo = chosen != nullptr;
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
}

}
