/*
 * Declares the presenter that lists achievements and claims their rewards.
 */
#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

class AchievementPresenter : public IPresenter {
    host::Routine Run() override;
};

}
