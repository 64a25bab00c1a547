/*
 * Shows the player's total points and the selected leaderboard. ShowSelectedRanking runs at the
 * start and again on each refresh, and reads the current selection every time.
 */
#include "screens/events/marathon/ranking_popup.h"

#include "foundation/text/number_text.h"
#include "state/events/marathon_event_control.h"

namespace velmorine {

void MarathonEventRankingPopup::OnPopupDidStart() {
    EventRankingPopup::OnPopupDidStart();
    totalPoint->text = StringExtension::ToCommaSeparatedStringI(MarathonEventControl::TotalPoint);
    ShowSelectedRanking();
}

void MarathonEventRankingPopup::ShowSelectedRanking() {
    const bool isTopList = MarathonEventRankingControl::IsTopListSelected();
    // The lambda keeps the choice of list made above.
    ShowLeaderboard(isTopList, MarathonEventControl::Rank,
                    [isTopList] { return MarathonEventRankingControl::Find(isTopList); });
}

}
