#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the daily missions, with links to the screens where they can be completed.
class SchedulePresenter : public IPresenter {
    host::Routine Run() override;
};

}
