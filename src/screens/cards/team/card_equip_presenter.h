#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Adds a card to its album's team of cards. If it would replace another card, asks the player first.
class CardEquipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
