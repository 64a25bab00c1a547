#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// Button that opens the weekly league and shows the player's rank.
class LeagueWeeklyButtonView : public View {
public:
    void SetRank(int rank) { this->rank->text = std::to_string(rank + 1); }  // `rank` is zero-based
    static void VisitFields(auto& visit) { View::VisitFields(visit), visit("rank", &LeagueWeeklyButtonView::rank); }

private:
    Ref<host::Text> rank;
};

}
