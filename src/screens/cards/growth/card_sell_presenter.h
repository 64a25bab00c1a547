#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Sells cards, once the player agrees. It reports OK whatever has come of it.
class CardSellPresenter : public IPresenter {
    host::Routine Run() override;
};

}
