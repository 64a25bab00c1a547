#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "screens/events/shared/reversal_popup.h"
#include "state/events/ranking_event_control.h"

namespace velmorine {

// Shows the player's final rank for one difficulty.
class RankingEventResultPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Ranking_Event_Result";
    static constexpr int textId = 7062;
    struct Param : Popup::Param {
        int ranking = 0;  // the player's final rank; 1 is the best
        Difficult difficult{};
    };
    static void VisitFields(auto& visit) {
        using Self = RankingEventResultPopup;
        Popup::VisitFields(visit), visit("subjectText", &Self::subjectText), visit("rankText", &Self::rankText);
        visit("guideText", &Self::guideText), visit("rankImage", &Self::rankImage);
        visit("iconSprites", &Self::iconSprites), visit("difficulties", &Self::difficultyLabels);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Text> subjectText, rankText, guideText;
    Ref<host::Image> rankImage;
    Ref<SpritesComponent> iconSprites;                     // medals for the top places
    std::vector<Ref<host::SceneObject>> difficultyLabels;  // one label per difficulty
};

// Animates the player overtaking another player in the ranking.
class RankingEventReversalPopup : public ReversalPopup {
public:
    using Param = RankingEventReversalParam;
    static void VisitFields(auto& visit) {
        ReversalPopup::VisitFields(visit), visit("difficulties", &RankingEventReversalPopup::difficultyLabels);
    }

private:
    void OnPopupDidStart() override;
    std::vector<Ref<host::SceneObject>> difficultyLabels;
};

}
