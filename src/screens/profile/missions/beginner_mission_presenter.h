#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the missions for a player's first days, claims their rewards, and opens the screens where missions are
// completed.
class BeginnerMissionPresenter : public IPresenter {
    host::Routine Run() override;
};

}
