#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Sells the selected cards, once the player has confirmed.
class CardSellPresenter : public IPresenter {
    host::Routine Run() override;
};

}
