#pragma once
#include "screens/music/ranking_popup.h"
#include "shell/presenter/presenter.h"
#include "state/music/songs.h"

namespace velmorine {

// The ranking of the selected song. It changes with the difficulty, and with the week; each player has a name card.
class MusicRankingPresenter : public IPresenter {
    host::Routine Run() override;
    void BindEvents(MusicRankingPopup& popup);
    static MusicRankingItemView::Param GetMusicRankingData(int ranking);
    host::Routine GetRanking(Ref<MusicRankingPopup> popup, Difficult difficult);
    host::Routine GetHallOfFame(Ref<MusicRankingPopup> popup);
    static host::Routine ShowNameCard(Ref<MusicRankingPopup> popup, int ranking);

    static constexpr int maxRankingCount = 100;
    int16_t music_ = -1;
    Difficult viewDifficult{}, firstOpenDifficult{};
};

}
