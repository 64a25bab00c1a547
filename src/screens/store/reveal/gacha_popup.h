#pragma once
#include "screens/store/reveal/card_get_popup.h"

namespace velmorine {

// Plays an animated opening sequence, then opens CardGetPopup to reveal the cards. Takes a CardGetPopup::Param.
class GachaPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Gacha";
    struct Stage {
        std::vector<Ref<host::SceneObject>> rarity;  // indexed by the best card's grade, from C to R
        static void VisitFields(auto& visit) { visit("rarity", &Stage::rarity); }
    };
    void OnBack() override {}
    static void VisitFields(auto& visit) {
        using Self = GachaPopup;
        Popup::VisitFields(visit), visit("timeline", &Self::timeline), visit("stages", &Self::stages);
        visit("TOUCH_BLOCK_DELAY", &Self::TOUCH_BLOCK_DELAY);
    }

private:
    void OnPopupDidStart() override;
    void OnClose() override;
    void ShowStages(CardGrade bestGrade);
    host::Routine OpenCardsAtEnd();
    host::Routine SkipOnTouch();
    void OpenCardGetPopup();

    Ref<host::Clips> timeline;
    std::vector<Stage> stages;
    float TOUCH_BLOCK_DELAY = 1;  // seconds before a touch can skip the sequence
    bool isSkipped = false;
};

}
