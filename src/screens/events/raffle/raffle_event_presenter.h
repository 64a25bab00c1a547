#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// The prizes of the raffle that is on, and the player's entries for them.
class RaffleEventPresenter : public IPresenter {
    host::Routine Run() override;
};

}
