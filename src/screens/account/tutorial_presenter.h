#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Completes the tutorial on the first visit to the lobby, and shows the rewards for new players. If the server fails,
// retries on the next visit.
class TutorialPresenter : public IPresenter {
    host::Routine Run() override;
};

// Asks a new player to choose a favourite member of the group, whose picture becomes their profile picture.
class TutorialProfilePresenter : public IPresenter {
    host::Routine Run() override;
};

// Asks whether to skip the first touch calibration. The result is OK if the calibration has been skipped.
class TutorialSkipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
