#pragma once
#include "screens/music/goal_status_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the player's progress towards a song's goals. After a song, the popup only opens if there are rewards, which it
// then delivers.
class MusicGoalStatusPresenter : public IPresenter {
    host::Routine Run() override;
};

}
