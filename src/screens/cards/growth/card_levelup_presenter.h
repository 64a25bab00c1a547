#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Levels up a card by using up other cards, once the player has confirmed.
class CardLevelupPresenter : public IPresenter {
    host::Routine Run() override;
};

}
