#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// The lobby's first visit ends the tutorial, and shows what a new player is given. What the server did not do is tried
// again at the next one.
class TutorialPresenter : public IPresenter {
    host::Routine Run() override;
};

// Who the player likes best becomes the face of his account.
class TutorialProfilePresenter : public IPresenter {
    host::Routine Run() override;
};

// Whether to leave out the first calibration.
class TutorialSkipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
