#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Makes two equal cards one of the next grade. OK: that was done.
class CardUpgradePresenter : public IPresenter {
    host::Routine Run() override;
};

}
