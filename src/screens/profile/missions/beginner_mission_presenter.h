#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the missions for new players and lets them claim the rewards.
class BeginnerMissionPresenter : public IPresenter {
    host::Routine Run() override;
};

}
