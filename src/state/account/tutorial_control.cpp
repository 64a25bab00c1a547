/*
 * Tracks a new player's tutorial progress, opens the timing calibration, and completes steps on
 * the server. Rewards are delivered and equipped only once the server has confirmed a step.
 */
#include "state/account/tutorial_control.h"

#include "masterdata/player/ask.h"
#include "network/command/game.h"
#include "play/loading/game_control.h"
#include "shell/overlay/fade.h"
#include "shell/scene/scene_control.h"
#include "state/cards/inventory_control.h"
#include "state/rewards/provide_control.h"

#include <stdexcept>

namespace velmorine {

bool TutorialControl::CheckTutorialState() {
    if (!SceneControl::SceneInstance()) throw std::logic_error("PlayTutorialAutoSync:BAD_LOGIC");
    return Step() < TutorialStep::ProfileSetting;
}

void TutorialControl::GoAutoSync() {
    Fade::Out({0, 0, 0, 1}, 1, [] {
        // The play mode is set before the loading scene opens, so that the scene finds AutoSync.
        GameControl::PlayMode = PLAYMODE_TYPE::AutoSync;
        SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
    });
}

Answer<int> TutorialControl::TutorialStepComplete(TutorialStep step) {
    return Ask(GameCommand::tutorialStepComplete(int16_t(step)),
               [step](std::vector<RecentProvide> rewards) -> host::Routine {
                   // Progress never goes back: completing an earlier step again leaves Step as it
                   // is.
                   if (Step() < step) Step.Set(step);
                   co_await ProvideControl::Deliver({{"all", rewards}});
                   // Read once, after the delivery, so that AutoEquip() and SetCardList() work on
                   // the same unit.
                   const int64_t unitCode = InventoryControl::SelectedUnitCode();
                   InventoryControl::AutoEquip(unitCode, InventoryControl::AnyAttribute);
                   co_await InventoryControl::SetCardList(unitCode);
               });
}

}
