#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks the player to confirm, then sells the selected cards.
class CardSellPresenter : public IPresenter {
    host::Routine Run() override;
};

}
