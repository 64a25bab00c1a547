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

void EventRankingPopup::ShowPlaces(bool isTop, int myRank, const PlacesGetter& getPlaces) {
    top->SetWithoutNotifying(isTop), near->SetWithoutNotifying(!isTop);
    rank->text = myRank < 1 ? "-" : StringExtension::ToCommaSeparatedStringI(myRank);
    const Leaderboard* places = getPlaces();
    const int count = places ? int(places->RankingList.size()) : 0;
    const auto makeRow = [=](int position) {  // looks up the ranking on each call, because it may have been reloaded
        const Leaderboard* places = getPlaces();
        const Ranking* ranking = places ? places->At(position) : nullptr;
        if (!ranking) return RankingView::Param{.ranking = position + 1, .isEntry = false};
        const RankState state = isTop ? GetRankingChangeState(*ranking, count) : RankState::None;
        return RankingView::MakeParam({*ranking, ranking->Rank, state});
    };
    topRanking->SetItem(makeRow(0), [this] { DoEvent(EVENT::User, {.number = 0}); });
    rankingListView->SetSlot(std::max(count - 1, 0), [makeRow](int index) { return makeRow(index + 1); });
    if (!isTop && places && places->myIndex > 0) rankingListView->JumpToDataIndex(places->myIndex - 1, false);
}

void EventRankingPopup::Update() {
    Popup::Update();
    const auto& param = GetParam<Param>();
    remainingTime->text = FormatCountdown(param.endTime, param.timeFunc());
}

}
