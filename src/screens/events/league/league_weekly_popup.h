/*
 * Connects three sub-views to one `Param` and one set of events. The views are filled when the
 * popup starts, and `Update` keeps the countdown current. Clicks travel the other way: handlers
 * exposed in `VisitFields` turn them into `EVENT` values, which the presenter binds to actions.
 */
#pragma once
#include "screens/events/league/league_weekly_views.h"
#include "shell/popup/popup.h"
#include "shell/time_control.h"

namespace velmorine {

// Shows the weekly league. The event league uses a separate layout with room for one more song.
class LeagueWeeklyPopup : public Popup {
public:
    static constexpr auto layout = "Popup_League_Weekly", eventLayout = "Popup_League_Weekly_Event";
    // `Ready` carries the index of the clicked song slot.
    enum class EVENT { Home, TheFirst, Help, RewardInfo, Ready, Appoint };
    struct Param : Popup::Param {
        LeagueWeeklyMusicInfoView::Param leagueMusicInfoViewParam;
        LeagueView::Param leagueInfoViewParam;
        RankingView::Param topRankingCellViewParam;
        LeagueWeeklyMyInfoView::Param myInfoViewParam;
        // Lets the caller fill the ranking list through the view itself; it may be left empty.
        std::function<void(LeagueWeeklyLeagueInfoView&)> rankingListViewRefreshHandler;
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown to `leagueEndTime`
        DateTime leagueEndTime;
    };
    LeagueWeeklyLeagueInfoView& LeagueInfoView() const { return *leagueInfoView; }
    // Asks `timeFunc` for the time on each call, so a replaced clock drives the countdown too. The
    // function must not be empty.
    void Update() override {
        const auto& param = GetParam<Param>();
        leagueInfoView->UpdateRemainingTime(param.leagueEndTime, param.timeFunc());
    }
    static void VisitFields(auto& visit) {
        using Self = LeagueWeeklyPopup;
        Popup::VisitFields(visit), visit("musicInfoView", &Self::musicInfoView),
            visit("leagueInfoView", &Self::leagueInfoView);
        visit("myInfoView", &Self::myInfoView), visit("OnHome", &Self::RaiseEvent<EVENT::Home>);
        visit("OnHelp", &Self::RaiseEvent<EVENT::Help>), visit("OnRewardInfo", &Self::RaiseEvent<EVENT::RewardInfo>);
        visit("OnAppoint", &Self::RaiseEvent<EVENT::Appoint>), visit("OnReady", &Self::OnReady);
    }

private:
    void OnPopupDidStart() override;
    template <EVENT event> void RaiseEvent() { DoEvent(event); }
    // The slot index is read from the tag of the clicked button's object, so each song button
    // needs its own index as its tag. It travels as a `double` in the event data and reaches the
    // presenter's handler as an `int`.
    void OnReady(host::Button& song) { DoEvent(EVENT::Ready, {.number = double(song.object().tag)}); }

    Ref<LeagueWeeklyMusicInfoView> musicInfoView;
    Ref<LeagueWeeklyLeagueInfoView> leagueInfoView;
    Ref<LeagueWeeklyMyInfoView> myInfoView;
};

}
