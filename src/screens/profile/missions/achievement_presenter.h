#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// The player's achievements, and the rewards for them.
class AchievementPresenter : public IPresenter {
    host::Routine Run() override;
};

}
