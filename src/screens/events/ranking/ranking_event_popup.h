#pragma once
#include "records/enums.h"
#include "screens/events/shared/event_ranking_popup.h"
#include "state/events/ranking_event_control.h"

namespace velmorine {

// Shows the ranking event, which has a separate ranking for each difficulty.
class RankingEventPopup : public EventRankingPopup {
public:
    static constexpr auto layout = "Popup_Ranking_Event";
    void ShowSelectedRanking();  // shows the ranking that the player has selected
    void RestoreSelection();     // undoes a selection that can't be shown

    static void VisitFields(auto& visit) {
        using Self = RankingEventPopup;
        EventRankingPopup::VisitFields(visit), visit("totalScore", &Self::totalScore),
            visit("difficulties", &Self::difficultyToggles);
        visit("ChangeDifficult", &Self::ChangeDifficult);
        visit("ChangeTopRank", &Self::ChangeTopRank<RankingEventControl>);
        visit("OnHome", &Self::RaiseEvent<EVENT::Home>), visit("OnHelp", &Self::RaiseEvent<EVENT::Help>);
    }

private:
    void OnPopupDidStart() override;
    void ChangeDifficult(host::Toggle& toggle);

    Difficult shownDifficult_{};
    bool isTopListShown_ = true;
    Ref<host::Text> totalScore;
    std::vector<Ref<host::Toggle>> difficultyToggles;
};

}
