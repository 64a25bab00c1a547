#include "screens/events/ranking/ranking_event_popup.h"

#include "foundation/text/number_text.h"
#include "state/events/ranking_event_control.h"

#include <algorithm>

namespace velmorine {

void RankingEventPopup::OnPopupDidStart() {
    EventRankingPopup::OnPopupDidStart();
    ShowList();
}

void RankingEventPopup::ShowList() {
    const Difficult difficult = RankingEventControl::LastDifficult();
    const bool rankTop = RankingEventControl::IsTopChosen();
    shownDifficult_ = difficult, isTopShown_ = rankTop;
    for (size_t i = 0; i < difficulties.size(); ++i) difficulties[i]->SetQuietly(i == size_t(difficult));

    const auto& all = RankingEventControl::MyInfo->rankList;
    const auto mine = std::ranges::find(all, int(difficult), &RankingEventRankingInfoList::difficult);
    totalScore->text = StringExtension::ToCommaSeparatedStringL(mine == all.end() ? 0 : mine->totalScore);
    ShowPlaces(rankTop, RankingEventControl::GetRank(difficult),
               [=] { return RankingEventControl::Find(difficult, rankTop); });
}

void RankingEventPopup::GoBack() {
    RankingEventControl::SetLastDifficult(shownDifficult_), RankingEventControl::Choose(isTopShown_);
    ShowList();
}

void RankingEventPopup::ChangeDifficult(host::Toggle& toggle) {
    if (!toggle.on()) return;
    PlaySound(PopupSoundType::Select);
    const auto chosen =
        Difficult(std::ranges::find(difficulties, &toggle, [](auto& each) { return &*each; }) - difficulties.begin());
    if (chosen == RankingEventControl::LastDifficult()) return;
    RankingEventControl::SetLastDifficult(chosen);
    DoEvent(EVENT::RefreshInfo);
}

}
