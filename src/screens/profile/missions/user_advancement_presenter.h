#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the missions and the reward for reaching the next rank. Players can also pay diamonds to skip the missions.
class UserAdvancementPresenter : public IPresenter {
    host::Routine Run() override;
};

}
