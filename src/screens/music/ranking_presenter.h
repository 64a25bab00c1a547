#pragma once
#include "screens/music/ranking_popup.h"
#include "shell/presenter/presenter.h"
#include "state/music/songs.h"

namespace velmorine {

// Shows this week's rankings for the selected song, by difficulty. Clicking a player opens their name card.
class MusicRankingPresenter : public IPresenter {
    host::Routine Run() override;
    void BindEvents(MusicRankingPopup& popup);
    static RankingView::Param GetMusicRankingData(int rankIndex);
    host::Routine LoadRanking(Ref<MusicRankingPopup> popup, Difficult difficult);
    host::Routine GetHallOfFame(Ref<MusicRankingPopup> popup);
    static void ShowNameCard(MusicRankingPopup& popup, int rankIndex);

    static constexpr int maxRankingCount = 100;
    int16_t songCode_ = -1;
    Difficult viewDifficult{}, firstOpenDifficult{};
};

}
