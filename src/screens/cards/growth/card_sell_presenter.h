#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Sells cards, after asking the player. Reports OK even if the player cancels.
class CardSellPresenter : public IPresenter {
    host::Routine Run() override;
};

}
