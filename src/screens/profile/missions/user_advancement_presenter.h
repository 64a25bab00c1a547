#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the missions that lead to the player's next rank, and its reward. Players can also pay to skip the missions.
class UserAdvancementPresenter : public IPresenter {
    host::Routine Run() override;
};

}
