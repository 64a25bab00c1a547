#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// The player's missions of the day: their rewards, and the ways to where they are done.
class SchedulePresenter : public IPresenter {
    host::Routine Run() override;
};

}
