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
    const RankingPlaces* now = places();
    const int count = now ? int(now->RankingList.size()) : 0;
    const auto row = [=](int position) {  // looks up the ranking each time, because it may be reloaded
        const RankingPlaces* now = places();
        const Ranking* ranking = now ? now->At(position) : nullptr;
        if (!ranking) return RankingView::Param{.ranking = position + 1, .isEntry = false};
        const RankState state = rankTop ? GetRankingChangeState(*ranking, count) : RankState::None;
        return RankingView::Of({*ranking, ranking->Rank, state});
    };
    topRanking->SetItem(row(0), [this] { DoEvent(EVENT::User, {.number = 0}); });
    rankingListView->SetSlot(std::max(count - 1, 0), [row](int index) { return row(index + 1); });
    if (!rankTop && now && now->me > 0) rankingListView->JumpToDataIndex(now->me - 1, false);
}

void EventRankingPopup::Update() {
    Popup::Update();
    const auto& param = GetParam<Param>();
    remainingTime->text = CountdownText(param.endTime, param.timeFunc());
}

}
