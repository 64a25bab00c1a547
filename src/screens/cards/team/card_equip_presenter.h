#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Adds a card to its album's team. If it would replace another card, the player must confirm first.
class CardEquipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
