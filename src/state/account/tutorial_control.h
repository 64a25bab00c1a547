#pragma once
#include "masterdata/player/user_control.h"

namespace velmorine {

// How far a new player has come.
class TutorialControl {
public:
    static bool IsCompleted() { return UserControl::TutorialStep() > TutorialStep::AutoSync; }
    static inline bool isTutorialFisrtLobby = false;  // it has just ended there
    static void GoAutoSync();                         // leads to the first calibration
};

}
