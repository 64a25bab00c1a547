#pragma once
#include "screens/events/shared/event_ranking_popup.h"
#include "state/events/marathon_ranking.h"

namespace velmorine {

// The places of the marathon.
class MarathonEventRankingPopup : public EventRankingPopup {
public:
    static constexpr auto layout = "Popup_Marathon_Event_Ranking";
    void ShowList();  // the one that was chosen last

    static void Fields(auto& f) {
        using T = MarathonEventRankingPopup;
        EventRankingPopup::Fields(f), f("totalPoint", &T::totalPoint);
        f("ChangeTopRank", &T::ChangeTopRank<MarathonEventRankingControl>);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Text> totalPoint;
};

}
