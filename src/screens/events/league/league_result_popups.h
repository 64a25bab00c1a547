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
        using Self = LeagueWeeklyResultPopup;
        Popup::VisitFields(visit), visit("currentLeagues", &Self::currentLeagues),
            visit("tierEffects", &Self::tierEffects);
        visit("subjectText", &Self::subjectText), visit("rankText", &Self::rankText);
        visit("guideText", &Self::guideText), visit("rankImage", &Self::rankImage);
        visit("iconSprites", &Self::iconSprites), visit("effect", &Self::effect);
        visit("effectSprites", &Self::effectSprites), visit("popupBackGround", &Self::popupBackGround);
        visit("popupBGSprites", &Self::popupBGSprites);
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
        using Self = LeagueWeeklyReversalPopup;
        ReversalPopup::VisitFields(visit), visit("popupBackGround", &Self::popupBackGround),
            visit("popupBGSprites", &Self::popupBGSprites);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Image> popupBackGround;
    Ref<SpritesComponent> popupBGSprites;
};

}
