#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the daily missions and lets the player claim their rewards.
class SchedulePresenter : public IPresenter {
    host::Routine Run() override;
};

}
