#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Notifies the player if the response code says that the marathon event is over. Returns whether it is.
host::Async<bool> NotifyIfMarathonOver(int responseCode);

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
