#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the prizes of the current raffle, and buys entries for them.
class RaffleEventPresenter : public IPresenter {
    host::Routine Run() override;
};

}
