#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// After the end of a week, shows the result and the rewards, and loads the new week's league.
class LeagueWeeklyRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// Shows the rewards for the places in each class at the end of a week.
class LeagueRewardInfoPresenter : public IPresenter {
protected:
    host::Routine Run() override;
    virtual bool IsEvent() const { return false; }
};

class LeagueRewardInfoEventPresenter : public LeagueRewardInfoPresenter {  // for the event league
    bool IsEvent() const override { return true; }
};

}
