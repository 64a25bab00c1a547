#pragma once
#include "records/enums.h"
#include "screens/events/shared/event_ranking_popup.h"
#include "state/events/ranking_event_control.h"

namespace velmorine {

// Shows the ranking event, which has a separate ranking for each difficulty.
class RankingEventPopup : public EventRankingPopup {
public:
    static constexpr auto layout = "Popup_Ranking_Event";
    void ShowList();          // shows the ranking for the selected difficulty
    void RestoreSelection();  // undoes a selection whose ranking can't be shown

    static void Fields(auto& field) {
        using T = RankingEventPopup;
        EventRankingPopup::Fields(field), field("totalScore", &T::totalScore), field("difficulties", &T::difficulties);
        field("ChangeDifficult", &T::ChangeDifficult), field("ChangeTopRank", &T::ChangeTopRank<RankingEventControl>);
        field("OnHome", &T::RaiseEvent<EVENT::Home>), field("OnHelp", &T::RaiseEvent<EVENT::Help>);
    }

private:
    void OnPopupDidStart() override;
    void ChangeDifficult(host::Toggle& toggle);

    Difficult shownDifficult_{};
    bool isTopShown_ = true;
    Ref<host::Text> totalScore;
    std::vector<Ref<host::Toggle>> difficulties;
};

}
