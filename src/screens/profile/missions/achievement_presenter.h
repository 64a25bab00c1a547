#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the player's achievements, and claims their rewards.
class AchievementPresenter : public IPresenter {
    host::Routine Run() override;
};

}
