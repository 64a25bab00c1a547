#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Sells cards once the player confirms. Its result is OK even if the player cancels.
class CardSellPresenter : public IPresenter {
    host::Routine Run() override;
};

}
