#pragma once
#include "screens/events/shared/league_view.h"
#include "screens/events/shared/reversal_popup.h"
#include "state/events/league_weekly_control.h"

namespace velmorine {

// Shows the player's final result in the weekly league.
class LeagueWeeklyResultPopup : public Popup {
public:
    static constexpr auto layout = "Popup_League_Weekly_Result";
    static constexpr int textId = 6061;
    struct Param : Popup::Param {
        int ranking = 0;                       // the player's final rank; 1 is the best
        RankState state = RankState::Freeze;   // promoted, demoted or neither
        LeagueView::Param currentLeagueParam;  // the player's league class that week
        bool isEvent = false;
        bool hasRewards = true;
    };
    static void VisitFields(auto& visit) {
        using T = LeagueWeeklyResultPopup;
        Popup::VisitFields(visit), visit("currentLeagues", &T::currentLeagues), visit("tierEffects", &T::tierEffects);
        visit("subjectText", &T::subjectText), visit("rankText", &T::rankText), visit("guideText", &T::guideText);
        visit("rankImage", &T::rankImage), visit("iconSprites", &T::iconSprites);
        visit("effect", &T::effect), visit("effectSprites", &T::effectSprites);
        visit("popupBackGround", &T::popupBackGround), visit("popupBGSprites", &T::popupBGSprites);
    }

private:
    void OnPopupDidStart() override;
    Ref<LeagueView> currentLeagues;
    std::vector<Ref<host::SceneObject>> tierEffects;  // one per league tier, from bronze to master
    Ref<host::Text> subjectText, rankText, guideText;
    Ref<host::Image> rankImage, effect, popupBackGround;
    Ref<SpritesComponent> iconSprites, effectSprites;  // medals for the top places; images indexed by RankState
    Ref<SpritesComponent> popupBGSprites;              // backgrounds for normal and event weeks
};

// Animates the player swapping places with another player in the league.
class LeagueWeeklyReversalPopup : public ReversalPopup {
public:
    using Param = LeagueWeeklyReversalParam;
    static void VisitFields(auto& visit) {
        using T = LeagueWeeklyReversalPopup;
        ReversalPopup::VisitFields(visit), visit("popupBackGround", &T::popupBackGround),
            visit("popupBGSprites", &T::popupBGSprites);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Image> popupBackGround;
    Ref<SpritesComponent> popupBGSprites;
};

}
