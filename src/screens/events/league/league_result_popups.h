#pragma once
#include "screens/events/shared/league_view.h"
#include "screens/events/shared/reversal_popup.h"
#include "state/events/league_weekly_control.h"

namespace velmorine {

// The player's final result for a week in the league.
class LeagueWeeklyResultPopup : public Popup {
public:
    static constexpr auto layout = "Popup_League_Weekly_Result";
    static constexpr int texts = 6061;
    struct Param : Popup::Param {
        int ranking = 0;                       // starts at 1
        RankState state = RankState::Freeze;   // promoted, demoted or neither
        LeagueView::Param currentLeagueParam;  // the player's class in that week
        bool isEvent = false;
        bool hasRewards = true;
    };
    static void Fields(auto& f) {
        using T = LeagueWeeklyResultPopup;
        Popup::Fields(f), f("currentLeagues", &T::currentLeagues), f("tierEffects", &T::tierEffects);
        f("subjectText", &T::subjectText), f("rankText", &T::rankText), f("guideText", &T::guideText);
        f("rankImage", &T::rankImage), f("iconSprites", &T::iconSprites);
        f("effect", &T::effect), f("effectSprites", &T::effectSprites);
        f("popupBackGround", &T::popupBackGround), f("popupBGSprites", &T::popupBGSprites);
    }

private:
    void OnPopupDidStart() override;
    Ref<LeagueView> currentLeagues;
    std::vector<Ref<host::SceneObject>> tierEffects;  // bronze, silver, gold, platinum and master
    Ref<host::Text> subjectText, rankText, guideText;
    Ref<host::Image> rankImage, effect, popupBackGround;
    Ref<SpritesComponent> iconSprites, effectSprites;  // medals for the top places; indexed by RankState
    Ref<SpritesComponent> popupBGSprites;              // for a normal week and an event week
};

// Shows how the player has swapped places with another player in the league.
class LeagueWeeklyReversalPopup : public ReversalPopup {
public:
    using Param = LeagueWeeklyReversalParam;
    static void Fields(auto& f) {
        using T = LeagueWeeklyReversalPopup;
        ReversalPopup::Fields(f), f("popupBackGround", &T::popupBackGround), f("popupBGSprites", &T::popupBGSprites);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Image> popupBackGround;
    Ref<SpritesComponent> popupBGSprites;
};

}
