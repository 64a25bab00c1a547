#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// Leads to the week's league, and shows the player's place in it.
class LeagueWeeklyButtonView : public View {
public:
    void SetRank(int rank) { this->rank->text = std::to_string(rank + 1); }  // from 0
    static void Fields(auto& f) { View::Fields(f), f("rank", &LeagueWeeklyButtonView::rank); }

private:
    Ref<host::Text> rank;
};

}
