#pragma once
#include "screens/events/ranking/ranking_event_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// The ranking event, with the name cards of those who sing in it.
class RankingEventPresenter : public IPresenter {
    host::Routine Run() override;
    static void BindEvents(RankingEventPopup& popup);
    static host::Routine RefreshInfo(Ref<RankingEventPopup> popup);
};

// After the event: how it has ended, one difficulty after the other.
class RankingEventRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

// What each place brings.
class RankingEventRewardInfoPresenter : public IPresenter {
    host::Routine Run() override;
};

}
