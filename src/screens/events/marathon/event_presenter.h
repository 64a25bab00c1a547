#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Whether the server has refused something because the marathon has ended meanwhile. Then this has told it.
host::Async<bool> TellsMarathonIsOver(int code);

// The page of the marathon, and what it leads to.
class MarathonEventPresenter : public IPresenter {
    host::Routine Run() override;
};

// What points bring.
class MarathonEventPointRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// What tickets can be traded for.
class MarathonEventExchangePresenter : public IPresenter {
    host::Routine Run() override;
};

// After the end: tells the player's place once, and has the server send the reward.
class MarathonEventRankingResultPresenter : public IPresenter {
    host::Routine Run() override;
};

// What each place brings.
class MarathonEventRankingRewardInfoPresenter : public IPresenter {
    host::Routine Run() override;
};

}
