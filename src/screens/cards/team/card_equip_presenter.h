#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Adds a card to its album's team of cards. If it would replace another card, asks the player first. The result is OK
// even if the player cancels.
class CardEquipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
