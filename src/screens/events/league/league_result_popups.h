#pragma once
#include "screens/events/shared/league_view.h"
#include "screens/events/shared/reversal_popup.h"
#include "state/events/league_weekly_control.h"

namespace velmorine {

// Shows the player's final result in the weekly league.
class LeagueWeeklyResultPopup : public Popup {
public:
    static constexpr auto layout = "Popup_League_Weekly_Result";
    static constexpr int texts = 6061;
    struct Param : Popup::Param {
        int ranking = 0;                       // the player's final rank; 1 is the best
        RankState state = RankState::Freeze;   // promoted, demoted or neither
        LeagueView::Param currentLeagueParam;  // the player's league class that week
        bool isEvent = false;
        bool hasRewards = true;
    };
    static void Fields(auto& field) {
        using T = LeagueWeeklyResultPopup;
        Popup::Fields(field), field("currentLeagues", &T::currentLeagues), field("tierEffects", &T::tierEffects);
        field("subjectText", &T::subjectText), field("rankText", &T::rankText), field("guideText", &T::guideText);
        field("rankImage", &T::rankImage), field("iconSprites", &T::iconSprites);
        field("effect", &T::effect), field("effectSprites", &T::effectSprites);
        field("popupBackGround", &T::popupBackGround), field("popupBGSprites", &T::popupBGSprites);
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
    static void Fields(auto& field) {
        using T = LeagueWeeklyReversalPopup;
        ReversalPopup::Fields(field), field("popupBackGround", &T::popupBackGround),
            field("popupBGSprites", &T::popupBGSprites);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Image> popupBackGround;
    Ref<SpritesComponent> popupBGSprites;
};

}
