#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks the player to confirm, and then sells the selected cards. The result is OK even if the player cancels.
class CardSellPresenter : public IPresenter {
    host::Routine Run() override;
};

}
