#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the next rank's missions and reward. Players can also pay to skip the missions.
class UserAdvancementPresenter : public IPresenter {
    host::Routine Run() override;
};

}
