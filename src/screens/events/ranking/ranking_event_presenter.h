#pragma once
#include "screens/events/ranking/ranking_event_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the ranking event, and the name cards of its players.
class RankingEventPresenter : public IPresenter {
    host::Routine Run() override;
    static void BindEvents(RankingEventPopup& popup);
    static host::Routine RefreshInfo(Ref<RankingEventPopup> popup);
};

// After the event, claims the rewards and shows the player's ranks, one difficulty at a time.
class RankingEventRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// Shows the rewards for each rank.
class RankingEventRewardInfoPresenter : public IPresenter {
    host::Routine Run() override;
};

}
