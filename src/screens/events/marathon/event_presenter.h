#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Returns whether a request failed because the event is over. If so, informs the player first.
host::Async<bool> HandleMarathonEnd(int code);

// Shows the main page of the marathon event.
class MarathonEventPresenter : public IPresenter {
    host::Routine Run() override;
};

// Shows the rewards for points, and claims them.
class MarathonEventPointRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// Exchanges tickets for items.
class MarathonEventExchangePresenter : public IPresenter {
    host::Routine Run() override;
};

// After the event, claims the reward for the player's rank and shows the rank.
class MarathonEventRankingResultPresenter : public IPresenter {
    host::Routine Run() override;
};

// Shows the rewards for each rank.
class MarathonEventRankingRewardInfoPresenter : public IPresenter {
    host::Routine Run() override;
};

}
