#pragma once
#include "host/canvas/list.h"
#include "shared_ui/events/ranking_view.h"

namespace velmorine {

// The places of an event's ranking. It has only as many rows as can be seen.
//     <LeagueWeeklyRankingListView bind="rankingListView" size="600,300">
//       <List bind="scroller" anchor="0,0,1,1" horizontal="false" vertical="true" row="events/shared/ranking_row"/>
//     </LeagueWeeklyRankingListView>
class LeagueWeeklyRankingListView : public View {
public:
    enum class EVENT { User, NPC };  // the row that was touched, from 0, of a player or of one whom the game plays
    using OnEventListener = std::function<RankingView::Param(int dataIndex)>;

    void SetSlot(int maxCount, OnEventListener listener);  // anew, from the top
    void Refresh() { scroller->Refresh(); }
    void JumpToDataIndex(int dataIndex, bool isTween);  // until that row can be seen
    host::List& Scroller() const { return *scroller; }
    static void Fields(auto& f) { View::Fields(f), f("scroller", &LeagueWeeklyRankingListView::scroller); }

private:
    Ref<host::List> scroller;
};

}
