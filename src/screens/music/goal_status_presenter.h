#pragma once
#include "screens/music/goal_status_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the player's progress towards the goals of a song. After a session, shows the goals just reached and delivers
// their rewards. Reports OK when the player has closed the popup, or immediately if there are no new rewards.
class MusicGoalStatusPresenter : public IPresenter {
    host::Routine Run() override;
};

}
