#pragma once
#include "screens/events/ranking/ranking_event_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

class RankingEventPresenter : public IPresenter {
    host::Routine Run() override;
    static void BindEvents(RankingEventPopup& popup);
    static host::Routine RefreshInfo(Ref<RankingEventPopup> popup);
};

// After the event, claims the player's rewards and shows their final ranks, one difficulty at a time.
class RankingEventRewardPresenter : public IPresenter {
    host::Routine Run() override;
};

class RankingEventRewardInfoPresenter : public IPresenter {
    host::Routine Run() override;
};

}
