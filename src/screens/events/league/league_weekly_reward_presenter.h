#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// When a week has ended, shows the player's result and rewards, and loads the new week's league.
class LeagueWeeklyRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// Lists the rewards for each place at the end of a week, separately for each league class.
class LeagueRewardInfoPresenter : public IPresenter {
protected:
    host::Routine Run() override;
    virtual bool IsEvent() const { return false; }
};

class LeagueRewardInfoEventPresenter : public LeagueRewardInfoPresenter {  // for the event league
    bool IsEvent() const override { return true; }
};

}
