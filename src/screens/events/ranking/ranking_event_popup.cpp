#include "screens/events/ranking/ranking_event_popup.h"

#include "foundation/text/number_text.h"
#include "state/events/ranking_event_control.h"

#include <algorithm>

namespace velmorine {

using Control = RankingEventControl;

void RankingEventPopup::OnPopupDidStart() {
    EventRankingPopup::OnPopupDidStart();
    ShowList();
}

void RankingEventPopup::ShowList() {
    const Difficult difficult = Control::LastDifficult();
    const bool rankTop = Control::IsTopChosen();
    shownDifficult_ = difficult, isTopShown_ = rankTop;
    for (size_t i = 0; i < difficulties.size(); ++i) difficulties[i]->SetQuietly(i == size_t(difficult));

    const auto& all = Control::MyInfo->rankList;
    const auto mine = std::ranges::find(all, int(difficult), &RankingEventRankingInfoList::difficult);
    totalScore->text = StringExtension::ToCommaSeparatedStringL(mine == all.end() ? 0 : mine->totalScore);
    ShowPlaces(rankTop, Control::GetRank(difficult), [=] { return Control::Find(difficult, rankTop); });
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

}
