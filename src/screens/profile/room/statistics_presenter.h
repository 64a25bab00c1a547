/*
 * Its Run() loads the player's statistics and shows them in a popup.
 */
#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

class StatisticsPresenter : public IPresenter {
    host::Routine Run() override;
};

}
