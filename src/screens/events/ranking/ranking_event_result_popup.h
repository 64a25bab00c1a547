#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "screens/events/shared/reversal_popup.h"
#include "state/events/ranking_event_control.h"

namespace velmorine {

// The player's final rank at one difficulty.
class RankingEventResultPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Ranking_Event_Result";
    static constexpr int texts = 7062;
    struct Param : Popup::Param {
        int ranking = 0;  // starts at 1
        Difficult difficult{};
    };
    static void Fields(auto& f) {
        using T = RankingEventResultPopup;
        Popup::Fields(f), f("subjectText", &T::subjectText), f("rankText", &T::rankText);
        f("guideText", &T::guideText), f("rankImage", &T::rankImage), f("iconSprites", &T::iconSprites);
        f("difficulties", &T::difficulties);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::Text> subjectText, rankText, guideText;
    Ref<host::Image> rankImage;
    Ref<SpritesComponent> iconSprites;                 // medals for the top places
    std::vector<Ref<host::SceneObject>> difficulties;  // the label of each difficulty
};

// Shows how the player has overtaken another player in the ranking.
class RankingEventReversalPopup : public ReversalPopup {
public:
    using Param = RankingEventReversalParam;
    static void Fields(auto& f) {
        ReversalPopup::Fields(f), f("difficulties", &RankingEventReversalPopup::difficulties);
    }

private:
    void OnPopupDidStart() override;
    std::vector<Ref<host::SceneObject>> difficulties;
};

}
