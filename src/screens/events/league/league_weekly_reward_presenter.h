#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// After a week has ended, claims the player's reward, shows the result and any rewards, and reloads the league.
class LeagueWeeklyRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// Lists the weekly rewards for each place, grouped by league class.
class LeagueRewardInfoPresenter : public IPresenter {
protected:
    host::Routine Run() override;
    virtual bool IsEvent() const { return false; }
};

class LeagueRewardInfoEventPresenter : public LeagueRewardInfoPresenter {
    bool IsEvent() const override { return true; }
};

}
