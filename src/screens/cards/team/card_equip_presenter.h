#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Adds a card to its album's team, and asks first if another card would be replaced. Its result is OK even if the
// player cancels.
class CardEquipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
