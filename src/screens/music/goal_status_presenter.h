#pragma once
#include "screens/music/goal_status_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// The goals of a song: as they stand, or what a play has brought, which is handed out here. It is OK once the player
// has seen them, and at once if a play has brought nothing.
class MusicGoalStatusPresenter : public IPresenter {
    host::Routine Run() override;
};

}
