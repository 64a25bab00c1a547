/*
 * Declares the presenter that loads the marathon ranking, shows its popup and reacts to its
 * events.
 */
#pragma once
#include "screens/events/marathon/ranking_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

class MarathonEventRankingPresenter : public IPresenter {
    host::Routine Run() override;
    static void BindEvents(MarathonEventRankingPopup& popup);
    static host::Routine RefreshInfo(Ref<MarathonEventRankingPopup> popup);
};

}
