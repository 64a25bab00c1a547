#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the daily missions, claims their rewards, and opens the screens where missions are completed.
class SchedulePresenter : public IPresenter {
    host::Routine Run() override;
};

}
