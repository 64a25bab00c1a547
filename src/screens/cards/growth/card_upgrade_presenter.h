#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Upgrades a card to the next grade, which uses up a second copy of it. The result is OK if the card was upgraded.
class CardUpgradePresenter : public IPresenter {
    host::Routine Run() override;
};

}
