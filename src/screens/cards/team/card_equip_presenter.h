#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Puts a card into the team of its album. If it would replace another card, asks the player first. Reports OK even if
// the player cancels.
class CardEquipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
