#pragma once
#include "masterdata/player/user_control.h"

namespace velmorine {

// How far a new player has come, as the server knows it.
class TutorialControl {
public:
    static constexpr auto& Step = UserControl::TutorialStep;
    static bool IsCompleted() { return Step() > TutorialStep::AutoSync; }
    static bool CheckTutorialState();                 // it has not begun. Only while a scene is open
    static inline bool isTutorialFisrtLobby = false;  // it has just ended in the lobby
    static void GoAutoSync();                         // leads to the first calibration

    // At the server. What it gives lies under "all" (ProvideControl) until it is shown. 1000, or why it refused.
    static Answer<int> TutorialStepComplete(TutorialStep step);
};

}
