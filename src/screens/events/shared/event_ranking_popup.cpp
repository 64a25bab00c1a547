/*
 * Draws a leaderboard for event ranking popups and turns clicks on it into events. Entry 0 has its
 * own view above the scrolling list, so list row i stands for entry i + 1. Update rewrites the
 * countdown separately from the leaderboard.
 */
#include "screens/events/shared/event_ranking_popup.h"

#include "foundation/text/number_text.h"
#include "shared_ui/events/remaining_time.h"

#include <algorithm>

namespace velmorine {

void EventRankingPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    // Drops earlier handlers, so that a click isn't reported twice if the popup starts again.
    rankingListView->RemoveEvents();
    rankingListView->BindEvent(LeagueWeeklyRankingListView::EVENT::User,
                               [this](int index) { DoEvent(EVENT::User, {.number = double(index + 1)}); });
}

void EventRankingPopup::ShowLeaderboard(bool isTopList, int myRank, const LeaderboardGetter& getLeaderboard) {
    topListToggle->SetWithoutNotifying(isTopList), nearListToggle->SetWithoutNotifying(!isTopList);
    rank->text = myRank < 1 ? "-" : StringExtension::ToCommaSeparatedStringI(myRank);
    const Leaderboard* leaderboard = getLeaderboard();
    const int rankingCount = leaderboard ? int(leaderboard->RankingList.size()) : 0;
    const auto makeRowParam = [=](int index) {  // looks up the ranking on each call, because it may have been reloaded
        const Leaderboard* leaderboard = getLeaderboard();
        const Ranking* ranking = leaderboard ? leaderboard->At(index) : nullptr;
        // A missing entry still yields a row, marked as such and numbered by position: index 0
        // becomes 1.
        if (!ranking) return RankingView::Param{.ranking = index + 1, .isEntry = false};
        const RankState state = isTopList ? GetRankingChangeState(*ranking, rankingCount) : RankState::None;
        return RankingView::MakeParam({*ranking, ranking->Rank, state});
    };
    topRanking->SetItem(makeRowParam(0), [this] { DoEvent(EVENT::User, {.number = 0}); });
    // 100 entries give 99 list rows; an empty ranking gives 0 instead of -1.
    rankingListView->SetSlot(std::max(rankingCount - 1, 0),
                             [makeRowParam](int index) { return makeRowParam(index + 1); });
    // The player at entry 7 is in list row 6. Entry 0 needs no jump, being above the list.
    if (!isTopList && leaderboard && leaderboard->myIndex > 0)
        rankingListView->JumpToDataIndex(leaderboard->myIndex - 1, false);
}

void EventRankingPopup::Update() {
    Popup::Update();
    const auto& param = GetParam<Param>();
    remainingTime->text = FormatCountdown(param.endTime, param.timeFunc());
}

}
