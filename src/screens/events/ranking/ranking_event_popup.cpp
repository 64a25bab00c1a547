#include "screens/events/ranking/ranking_event_popup.h"

#include "foundation/text/number_text.h"
#include "shared_ui/events/remaining_time.h"
#include "state/events/ranking_event_control.h"

#include <algorithm>

namespace velmorine {

using Control = RankingEventControl;

void RankingEventPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    rankingListView->RemoveEvents();
    rankingListView->BindEvent(LeagueWeeklyRankingListView::EVENT::User,
                               [this](int index) { DoEvent(EVENT::User, {.number = double(index + 1)}); });
    ShowList();
}

void RankingEventPopup::ShowList() {
    const Difficult difficult = Control::LastDifficult();
    const bool rankTop = Control::IsTopChosen();
    shownDifficult_ = difficult, isTopShown_ = rankTop;
    for (size_t i = 0; i < difficulties.size(); ++i) difficulties[i]->SetQuietly(i == size_t(difficult));
    top->SetQuietly(rankTop), near->SetQuietly(!rankTop);

    const int place = Control::GetRank(difficult), count = Control::GetCount(difficult, rankTop);
    rank->text = place < 1 ? "-" : StringExtension::ToCommaSeparatedStringI(place);
    const auto& all = Control::MyInfo->rankList;
    const auto mine = std::ranges::find(all, int(difficult), &RankingEventRankingInfoList::difficult);
    totalScore->text = StringExtension::ToCommaSeparatedStringL(mine == all.end() ? 0 : mine->totalScore);

    const auto row = [=](int position) {
        const Ranking* ranking = Control::GetRankingData(difficult, rankTop, position);
        if (!ranking) return RankingView::Param{.ranking = position + 1, .isEntry = false};
        return RankingView::Of({*ranking, ranking->Rank, GetRankingChangeState(*ranking, count)});
    };
    topRanking->SetItem(row(0), [this] { DoEvent(EVENT::User, {.number = 0}); });
    rankingListView->SetSlot(std::max(count - 1, 0), [row](int index) { return row(index + 1); });
    const RankingEventInfo* page = Control::Find(difficult, rankTop);
    if (!rankTop && page && page->me > 0) rankingListView->JumpToDataIndex(page->me - 1, false);
}

void RankingEventPopup::GoBack() {
    Control::SetLastDifficult(shownDifficult_), Control::Choose(isTopShown_);
    ShowList();
}

void RankingEventPopup::ChangeDifficult(host::Toggle& toggle) {
    if (!toggle.on()) return;
    PlaySound(PopupSoundType::Select);
    const auto chosen =
        Difficult(std::ranges::find(difficulties, &toggle, [](auto& each) { return &*each; }) - difficulties.begin());
    if (chosen == Control::LastDifficult()) return;
    Control::SetLastDifficult(chosen);
    DoEvent(EVENT::RefreshInfo);
}

void RankingEventPopup::ChangeTopRank(host::Toggle& toggle) {
    if (!toggle.on()) return;
    PlaySound(PopupSoundType::Select);
    const bool rankTop = &toggle == top;
    if (rankTop == Control::IsTopChosen()) return;
    Control::Choose(rankTop);
    DoEvent(EVENT::RefreshInfo);
}

void RankingEventPopup::Update() {
    Popup::Update();
    remainingTime->text = Countdown(GetParam<Param>().endTime);
}

}
