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
    const bool isTop = MarathonEventRankingControl::IsTopListSelected();
    ShowLeaderboard(isTop, MarathonEventControl::Rank, [isTop] { return MarathonEventRankingControl::Find(isTop); });
}

}
