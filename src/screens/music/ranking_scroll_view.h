#pragma once
#include "host/canvas/list.h"
#include "shared_ui/events/ranking_view.h"

namespace velmorine {

// Lists the players from second place down, because the popup shows first place separately.
class MusicRankingScrollView : public View {
public:
    // The event User carries the clicked player's zero-based rank. TheFirst is unused.
    enum class TouchEvent { TheFirst, User };
    using ParamGetter = std::function<RankingView::Param(int rankIndex)>;

    void SetSlot(int count, ParamGetter getParam) {  // also scrolls to the top
        scroller->Show<RankingView>(count, [this, getParam = std::move(getParam)](RankingView& row, int index) {
            const int rankIndex = index + 1;
            row.SetItem(getParam(rankIndex),
                        [this, rankIndex] { DoEvent(TouchEvent::User, {.number = double(rankIndex)}); });
        });
    }
    void Refresh() { scroller->Refresh(); }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("scroller", &MusicRankingScrollView::scroller);
    }

private:
    Ref<host::List> scroller;
};

}
