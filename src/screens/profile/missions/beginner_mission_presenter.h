#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Missions for the player's first days: their rewards, and the ways to where they are done.
class BeginnerMissionPresenter : public IPresenter {
    host::Routine Run() override;
};

}
