#pragma once
#include "masterdata/player/user_control.h"

namespace velmorine {

// A new player's progress in the tutorial.
class TutorialControl {
public:
    static constexpr auto& Step = UserControl::TutorialStep;
    static bool IsCompleted() { return Step() > TutorialStep::AutoSync; }
    static bool CheckTutorialState();                 // whether no step is completed yet; throws if no scene is open
    static inline bool isTutorialFisrtLobby = false;  // true if the player has just completed the tutorial
    static void GoAutoSync();                         // starts the first timing calibration

    // Completes a step on the server and adds its rewards to ProvideControl under the tag "all". Returns
    // ResponseCode::OK or an error code.
    static Answer<int> TutorialStepComplete(TutorialStep step);
};

}
