#pragma once
#include "masterdata/player/user_control.h"

namespace velmorine {

// A new player's progress in the tutorial.
class TutorialControl {
public:
    static constexpr auto& Step = UserControl::TutorialStep;
    static bool IsCompleted() { return Step() > TutorialStep::AutoSync; }
    static bool CheckTutorialState();                 // true until the first step is done; throws if no scene is open
    static inline bool isTutorialFisrtLobby = false;  // set when the tutorial has just been completed
    static void GoAutoSync();                         // starts the first calibration

    // Completes a step on the server, and stores its rewards in ProvideControl under the tag "all". Returns
    // ResponseCode::OK or an error code.
    static Answer<int> TutorialStepComplete(TutorialStep step);
};

}
