#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// On the first visit to the lobby, completes the tutorial and shows the rewards for new players. If the server fails,
// the next visit tries again.
class TutorialPresenter : public IPresenter {
    host::Routine Run() override;
};

// Asks for the player's favourite member, who becomes their profile picture.
class TutorialProfilePresenter : public IPresenter {
    host::Routine Run() override;
};

// Asks whether to skip the first calibration. Reports OK if the player skips it.
class TutorialSkipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
