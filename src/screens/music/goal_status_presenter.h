#pragma once
#include "screens/music/goal_status_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the player's progress towards a song's goals. After the song has been played, also delivers the rewards for
// newly reached goals.
class MusicGoalStatusPresenter : public IPresenter {
    host::Routine Run() override;
};

}
