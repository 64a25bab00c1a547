#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Once a week is over: how it has ended, its rewards, and then the new week's league.
class LeagueWeeklyRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// What the places of each class bring at the end of a week.
class LeagueRewardInfoPresenter : public IPresenter {
protected:
    host::Routine Run() override;
    virtual bool IsEvent() const { return false; }
};

class LeagueRewardInfoEventPresenter : public LeagueRewardInfoPresenter {  // of the event league
    bool IsEvent() const override { return true; }
};

}
