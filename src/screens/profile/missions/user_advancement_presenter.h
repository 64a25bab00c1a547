#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the missions for reaching the next rank, and the reward. Players can also pay diamonds to skip the missions.
class UserAdvancementPresenter : public IPresenter {
    host::Routine Run() override;
};

}
