#pragma once
#include "screens/events/league/league_weekly_popup.h"
#include "shell/presenter/presenter.h"
#include "state/events/league_weekly_control.h"

namespace velmorine {

// Shows the weekly league: its ranking, the player's songs, and links to play them.
class LeagueWeeklyPresenter : public IPresenter {
protected:
    host::Routine Run() override;
    virtual bool IsEvent() const { return league_->IsEvent; }
    std::shared_ptr<const LeagueWeeklyInfo> league_;  // the league on screen, even if LeagueWeeklyControl reloads it

private:
    LeagueWeeklyPopup::Param GetLeagueWeeklyParam() const;
    LeagueWeeklyMusicInfoView::Param GetMusicInfoParam() const;
    RankingView::Param GetRankingViewParam(int rankIndex) const;
    LeagueWeeklyMyInfoView::Param GetLeagueMyInfoParam() const;
    void Preload(const std::string& key) const;
    void BindEvents(LeagueWeeklyPopup& popup);

    void ShowNameCard(LeagueWeeklyPopup& popup, int rank);
    void OnReady(Ref<LeagueWeeklyPopup> popup, int song) const;
    static host::Routine OnAppoint(Ref<LeagueWeeklyPopup> popup);
};

// Shows the league in its event layout.
class LeagueWeeklyEventPresenter : public LeagueWeeklyPresenter {
    bool IsEvent() const override { return true; }
};

}
