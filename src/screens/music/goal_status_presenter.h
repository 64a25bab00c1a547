#pragma once
#include "screens/music/goal_status_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the player's progress towards a song's goals. After the song has been played, the popup only opens if there are
// rewards for newly reached goals, and then delivers them.
class MusicGoalStatusPresenter : public IPresenter {
    host::Routine Run() override;
};

}
