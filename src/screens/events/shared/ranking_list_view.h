#pragma once
#include "host/canvas/list.h"
#include "shared_ui/events/ranking_view.h"

namespace velmorine {

// A scrolling list of players in a ranking. Objects exist only for the visible rows.
//     <LeagueWeeklyRankingListView bind="rankingListView" size="600,300">
//       <List bind="scroller" anchor="0,0,1,1" horizontal="false" vertical="true" row="events/shared/ranking_row"/>
//     </LeagueWeeklyRankingListView>
class LeagueWeeklyRankingListView : public View {
public:
    enum class EVENT { User, NPC };  // both carry the clicked row's index; an NPC is a player without an ID
    using OnEventListener = std::function<RankingView::Param(int dataIndex)>;

    void SetSlot(int maxCount, OnEventListener listener);  // fills the list and scrolls to the top
    void Refresh() { scroller->Refresh(); }
    void JumpToDataIndex(int dataIndex, bool isTween);
    host::List& Scroller() const { return *scroller; }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("scroller", &LeagueWeeklyRankingListView::scroller);
    }

private:
    Ref<host::List> scroller;
};

}
