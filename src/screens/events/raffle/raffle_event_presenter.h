/*
 * Declares the presenter whose routine runs the raffle event screen.
 */
#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

class RaffleEventPresenter : public IPresenter {
    host::Routine Run() override;
};

}
