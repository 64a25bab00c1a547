#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the missions for new players, with links to the screens where they can be completed.
class BeginnerMissionPresenter : public IPresenter {
    host::Routine Run() override;
};

}
