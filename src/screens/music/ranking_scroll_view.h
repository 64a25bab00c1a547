#pragma once
#include "host/canvas/list.h"
#include "shared_ui/events/ranking_view.h"

namespace velmorine {

// The places below the first one. It has only as many rows as can be seen.
class MusicRankingScrollView : public View {
public:
    enum class TouchEvent { TheFirst, User };  // User: the one of that rank, from 0
    using Listener = std::function<RankingView::Param(int rank)>;

    void SetSlot(int count, Listener listener) {  // anew, from the top
        scroller->Show<RankingView>(count, [this, listener = std::move(listener)](RankingView& row, int index) {
            const int rank = index + 1;
            row.SetItem(listener(rank), [this, rank] { DoEvent(TouchEvent::User, {.number = double(rank)}); });
        });
    }
    void Refresh() { scroller->Refresh(); }
    static void Fields(auto& f) { View::Fields(f), f("scroller", &MusicRankingScrollView::scroller); }

private:
    Ref<host::List> scroller;
};

}
