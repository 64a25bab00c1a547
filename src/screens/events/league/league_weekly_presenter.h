/*
 * Declares the presenter that runs the weekly league popup, with private helpers that each build
 * the parameters of one part of the page. The event variant reuses all of it and overrides only
 * IsEvent().
 */
#pragma once
#include "screens/events/league/league_weekly_popup.h"
#include "shell/presenter/presenter.h"
#include "state/events/league_weekly_control.h"

namespace velmorine {

class LeagueWeeklyPresenter : public IPresenter {
protected:
    host::Routine Run() override;
    // Asks the displayed league itself, so league_ must be set before the first call. The event
    // subclass answers without touching it.
    virtual bool IsEvent() const { return league_->IsEvent; }
    // The displayed league. It stays valid even if LeagueWeeklyControl loads a new one.
    std::shared_ptr<const LeagueWeeklyInfo> league_;

private:
    LeagueWeeklyPopup::Param GetLeagueWeeklyParam() const;
    LeagueWeeklyMusicInfoView::Param GetMusicInfoParam() const;
    RankingView::Param GetRankingViewParam(int rankIndex) const;
    LeagueWeeklyMyInfoView::Param GetLeagueMyInfoParam() const;
    void Preload(const std::string& preloadKey) const;
    void BindEvents(LeagueWeeklyPopup& popup);

    void ShowNameCard(LeagueWeeklyPopup& popup, int rankIndex);
    void OnReady(Ref<LeagueWeeklyPopup> popup, int songIndex) const;
    static host::Routine OnAppoint(Ref<LeagueWeeklyPopup> popup);
};

class LeagueWeeklyEventPresenter : public LeagueWeeklyPresenter {
    bool IsEvent() const override { return true; }
};

}
