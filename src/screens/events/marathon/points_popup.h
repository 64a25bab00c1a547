/*
 * Declares the two popups that report marathon event results: the points earned and the rank
 * reached. Each takes its numbers through Param and exposes its private widget references by name
 * in VisitFields; OnPopupDidStart then writes the texts into them.
 */
#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "shell/popup/message_popup.h"
#include "state/events/marathon_event_control.h"

namespace velmorine {

class MarathonEventEarnedPointPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Marathon_Event_Earned_Point";
    static constexpr int textId = 7607;
    using Param = MarathonEventEarnedPointParam;
    // Visits the base class's fields first so that they are included. A widget added to the class
    // has to be listed here too, or the visitor never sees it.
    static void VisitFields(auto& visit) {
        using Self = MarathonEventEarnedPointPopup;
        Popup::VisitFields(visit), visit("earnedPoint", &Self::earnedPoint),
            visit("difficultyBonus", &Self::difficultyBonus);
        visit("scorePoint", &Self::scorePoint), visit("totalPoint", &Self::totalPoint);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Text> earnedPoint, difficultyBonus, scorePoint, totalPoint;
};

class MarathonEventRankingResultPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Marathon_Event_Ranking_Result";
    static constexpr int textId = 7610;
    struct Param : MessagePopup::Param {
        int ranking = 0;  // the player's rank; 1 is the best
    };
    static void VisitFields(auto& visit) {
        using Self = MarathonEventRankingResultPopup;
        MessagePopup::VisitFields(visit), visit("rankImage", &Self::rankImage),
            visit("iconSprites", &Self::iconSprites), visit("rank", &Self::rank);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Image> rankImage;
    Ref<SpritesComponent> iconSprites;  // medals for the top places
    Ref<host::Text> rank;
};

}
