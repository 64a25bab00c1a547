#pragma once
#include "screens/events/shared/event_ranking_popup.h"
#include "state/events/marathon_ranking.h"

namespace velmorine {

class MarathonEventRankingPopup : public EventRankingPopup {
public:
    static constexpr auto layout = "Popup_Marathon_Event_Ranking";
    void ShowSelectedRanking();  // shows the selected list: the top players, or those ranked near the signed-in player

    static void VisitFields(auto& visit) {
        using Self = MarathonEventRankingPopup;
        EventRankingPopup::VisitFields(visit), visit("totalPoint", &Self::totalPoint);
        visit("ChangeTopRank", &Self::ChangeTopRank<MarathonEventRankingControl>);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Text> totalPoint;
};

}
