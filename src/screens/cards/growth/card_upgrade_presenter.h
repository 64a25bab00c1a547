#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Upgrades a card to the next grade, which consumes a second copy of it. Its result is OK if the card was upgraded.
class CardUpgradePresenter : public IPresenter {
    host::Routine Run() override;
};

}
