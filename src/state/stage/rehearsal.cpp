#include "state/stage/rehearsal.h"

#include "play/loading/game_control.h"
#include "shell/scene/scene_control.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

void Rehearsal::Start(int16_t song, Difficult difficulty) {
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
    GameControl::SelectedMusicLiveMode = GAMELIVEMODE_TYPE::IMAGE_MODE;
    GameControl::SelectedMusicCode = song, GameControl::SelectedDifficult = difficulty;
    using Inventory = InventoryControl;
    if (!Inventory::isEquipUnitCards()) {  // nobody shall sing alone
        Inventory::AutoEquip(Inventory::SelectedUnitCode(), -1);
        Inventory::SetCardList(Inventory::SelectedUnitCode());
    }
    SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
}

}
