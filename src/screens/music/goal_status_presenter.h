#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows and credits what a song's goals have brought with a play.
class MusicGoalStatusPresenter : public IPresenter {
    host::Routine Run() override;
};

}
