#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// The player's own records, as the server has them.
class StatisticsPresenter : public IPresenter {
    host::Routine Run() override;
};

}
