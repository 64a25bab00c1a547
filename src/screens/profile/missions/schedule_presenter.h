#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the daily missions. It claims rewards, and opens the screens where missions are completed.
class SchedulePresenter : public IPresenter {
    host::Routine Run() override;
};

}
