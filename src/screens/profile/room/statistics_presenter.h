#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the player's own records.
class StatisticsPresenter : public IPresenter {
    host::Routine Run() override;
};

}
