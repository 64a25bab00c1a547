/*
 * Fills a scrolling ranking list with rows requested by index and can scroll to one of them.
 */
#include "screens/events/shared/ranking_list_view.h"

namespace velmorine {

void LeagueWeeklyRankingListView::SetSlot(int maxCount, OnEventListener getParam) {
    scroller->Show<RankingView>(maxCount, [this, getParam = std::move(getParam)](RankingView& cell, int index) {
        const RankingView::Param param = getParam(index);
        const EVENT event = param.isUser ? EVENT::User : EVENT::NPC;
        cell.SetItem(param, [this, event, index] { DoEvent(event, {.number = double(index)}); });
    });
}

void LeagueWeeklyRankingListView::JumpToDataIndex(int dataIndex, bool isTween) {
    if (dataIndex < 0) return;
    constexpr int visibleRowCount = 5;
    // With 20 rows, indexes up to 14 are jumped to; from 15 on, the last five rows are shown.
    if (dataIndex < scroller->count() - visibleRowCount) scroller->JumpToItem(dataIndex, isTween);
    else scroller->SetPosition(scroller->MaxPosition());
}

}
