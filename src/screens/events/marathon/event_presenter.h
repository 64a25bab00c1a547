#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// If `code` means that a request failed because the marathon event is over, notifies the player and returns true.
host::Async<bool> NotifyIfMarathonOver(int code);

class MarathonEventPresenter : public IPresenter {
    host::Routine Run() override;
};

class MarathonEventPointRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// Lets the player exchange tickets for items.
class MarathonEventExchangePresenter : public IPresenter {
    host::Routine Run() override;
};

// After the event, claims the player's ranking reward and shows their final rank.
class MarathonEventRankingResultPresenter : public IPresenter {
    host::Routine Run() override;
};

class MarathonEventRankingRewardInfoPresenter : public IPresenter {
    host::Routine Run() override;
};

}
