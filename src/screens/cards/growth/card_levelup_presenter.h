#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Levels a card up with others, once the player agrees. It reports OK whatever has come of it.
class CardLevelupPresenter : public IPresenter {
    host::Routine Run() override;
};

}
