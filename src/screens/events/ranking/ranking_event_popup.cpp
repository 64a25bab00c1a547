/*
 * Displays one ranking at a time, chosen by a difficulty and a top-list flag that are kept in
 * RankingEventControl. Changing a toggle only stores the new selection there and raises
 * RefreshInfo. The handler of that event then calls ShowSelectedRanking to draw it, or
 * RestoreSelection to return to the pair drawn last.
 */
#include "screens/events/ranking/ranking_event_popup.h"

#include "foundation/text/number_text.h"
#include "state/events/ranking_event_control.h"

#include <algorithm>

namespace velmorine {

void RankingEventPopup::OnPopupDidStart() {
    EventRankingPopup::OnPopupDidStart();
    ShowSelectedRanking();
}

void RankingEventPopup::ShowSelectedRanking() {
    const Difficult difficult = RankingEventControl::LastDifficult();
    const bool isTopList = RankingEventControl::IsTopListSelected();
    shownDifficult_ = difficult, isTopListShown_ = isTopList;
    for (size_t i = 0; i < difficultyToggles.size(); ++i)
        difficultyToggles[i]->SetWithoutNotifying(i == size_t(difficult));

    const auto& myRankInfos = RankingEventControl::MyInfo->rankList;
    const auto found = std::ranges::find(myRankInfos, int(difficult), &RankingEventRankingInfoList::difficult);
    // A difficulty without an entry in the player's list shows a score of 0.
    totalScore->text = StringExtension::ToCommaSeparatedStringL(found == myRankInfos.end() ? 0 : found->totalScore);
    ShowLeaderboard(isTopList, RankingEventControl::GetRank(difficult),
                    [=] { return RankingEventControl::Find(difficult, isTopList); });
}

void RankingEventPopup::RestoreSelection() {
    RankingEventControl::SetLastDifficult(shownDifficult_), RankingEventControl::SetTopListSelected(isTopListShown_);
    ShowSelectedRanking();
}

void RankingEventPopup::ChangeDifficult(host::Toggle& toggle) {
    // Skips the toggle being switched off, so that one change isn't handled twice.
    if (!toggle.isOn()) return;
    PlaySound(PopupSoundType::Select);
    // The toggle's position is the difficulty's value: index 1 gives Difficult(1).
    const auto difficult = Difficult(
        std::ranges::find(difficultyToggles, &toggle, [](auto& difficultyToggle) { return &*difficultyToggle; }) -
        difficultyToggles.begin());
    if (difficult == RankingEventControl::LastDifficult()) return;
    RankingEventControl::SetLastDifficult(difficult);
    DoEvent(EVENT::RefreshInfo);
}

}
