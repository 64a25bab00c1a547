#include "screens/events/marathon/ranking_popup.h"

#include "foundation/text/number_text.h"
#include "shared_ui/events/remaining_time.h"
#include "state/events/marathon_event_control.h"
#include "state/events/marathon_ranking.h"

namespace velmorine {

using Control = MarathonEventRankingControl;

void MarathonEventRankingPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const int place = MarathonEventControl::Rank;
    rank->text = place < 1 ? "-" : StringExtension::ToCommaSeparatedStringI(place);
    totalPoint->text = StringExtension::ToCommaSeparatedStringI(MarathonEventControl::TotalPoint);
    rankingListView->RemoveEvents();
    rankingListView->BindEvent(LeagueWeeklyRankingListView::EVENT::User,
                               [this](int index) { DoEvent(EVENT::User, {.number = double(index + 1)}); });
    ShowList(Control::IsTopChosen());
}

void MarathonEventRankingPopup::ShowList(bool rankTop) {
    top->SetQuietly(rankTop), near->SetQuietly(!rankTop);
    const int count = Control::GetCount(rankTop);
    const auto row = [rankTop, count](int position) {
        const Ranking* ranking = Control::GetRankingData(rankTop, position);
        if (!ranking) return RankingView::Param{.ranking = position + 1, .isEntry = false};
        return RankingView::Of({*ranking, ranking->Rank, GetRankingChangeState(*ranking, count)});
    };
    topRanking->SetItem(row(0), [this] { DoEvent(EVENT::User, {.number = 0}); });
    rankingListView->SetSlot(std::max(count - 1, 0), [row](int index) { return row(index + 1); });
    const MarathonEventRankingInfo* list = Control::Find(rankTop);
    if (!rankTop && list && list->me > 0) rankingListView->JumpToDataIndex(list->me - 1, false);
}

void MarathonEventRankingPopup::ChangeTopRank(host::Toggle& toggle) {
    if (!toggle.on()) return;
    PlaySound(PopupSoundType::Select);
    const bool rankTop = &toggle == top;
    if (rankTop == Control::IsTopChosen()) return;
    Control::Choose(rankTop);
    DoEvent(EVENT::RefreshInfo);
}

void MarathonEventRankingPopup::Update() {
    Popup::Update();
    remainingTime->text = Countdown(GetParam<Param>().endTime);
}

}
