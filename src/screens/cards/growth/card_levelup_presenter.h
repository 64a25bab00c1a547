#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks the player to confirm, then levels up a card by using up other cards.
class CardLevelupPresenter : public IPresenter {
    host::Routine Run() override;
};

}
