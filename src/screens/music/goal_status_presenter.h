#pragma once
#include "screens/music/goal_status_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the player's progress towards a song's goals. After a session, shows only newly reached goals and delivers
// their rewards.
class MusicGoalStatusPresenter : public IPresenter {
    host::Routine Run() override;
};

}
