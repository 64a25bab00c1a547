#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Levels up a card with other cards, after asking the player. Reports OK even if the player cancels.
class CardLevelupPresenter : public IPresenter {
    host::Routine Run() override;
};

}
