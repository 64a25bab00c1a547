#include "screens/events/shared/event_ranking_popup.h"

#include "foundation/text/number_text.h"
#include "shared_ui/events/remaining_time.h"

#include <algorithm>

namespace velmorine {

void EventRankingPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    rankingListView->RemoveEvents();
    rankingListView->BindEvent(LeagueWeeklyRankingListView::EVENT::User,
                               [this](int index) { DoEvent(EVENT::User, {.number = double(index + 1)}); });
}

void EventRankingPopup::ShowPlaces(bool rankTop, int place, const Places& places) {
    top->SetQuietly(rankTop), near->SetQuietly(!rankTop);
    rank->text = place < 1 ? "-" : StringExtension::ToCommaSeparatedStringI(place);
    const auto row = [find = places.ranking, count = places.count](int position) {
        const Ranking* ranking = find(position);
        if (!ranking) return RankingView::Param{.ranking = position + 1, .isEntry = false};
        return RankingView::Of({*ranking, ranking->Rank, GetRankingChangeState(*ranking, count)});
    };
    topRanking->SetItem(row(0), [this] { DoEvent(EVENT::User, {.number = 0}); });
    rankingListView->SetSlot(std::max(places.count - 1, 0), [row](int index) { return row(index + 1); });
    if (!rankTop && places.me > 0) rankingListView->JumpToDataIndex(places.me - 1, false);
}

void EventRankingPopup::Update() {
    Popup::Update();
    remainingTime->text = Countdown(GetParam<Param>().endTime);
}

}
