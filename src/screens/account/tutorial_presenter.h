#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Completes the tutorial when a new player first enters the lobby, then shows the card that they receive for it. If a
// request fails, the game tries again on the next visit.
class TutorialPresenter : public IPresenter {
    host::Routine Run() override;
};

// Asks a new player to choose their favourite member of the group, and uses her picture as their profile picture.
class TutorialProfilePresenter : public IPresenter {
    host::Routine Run() override;
};

// Asks whether to skip the first timing calibration. The result is OK if the calibration has been skipped.
class TutorialSkipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
