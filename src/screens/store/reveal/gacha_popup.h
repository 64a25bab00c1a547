#pragma once
#include "screens/store/reveal/card_get_popup.h"

namespace velmorine {

// Plays the opening sequence of a card pack, then shows the cards in a CardGetPopup. Both popups use the same Param.
class GachaPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Gacha";
    struct Stage {
        std::vector<Ref<host::SceneObject>> rarity;  // indexed by the best card's grade, from C to R
        static void Fields(auto& field) { field("rarity", &Stage::rarity); }
    };
    void OnBack() override {}
    static void Fields(auto& field) {
        using T = GachaPopup;
        Popup::Fields(field), field("timeline", &T::timeline), field("stages", &T::stages);
        field("TOUCH_BLOCK_DELAY", &T::TOUCH_BLOCK_DELAY);
    }

private:
    void OnPopupDidStart() override;
    void OnClose() override;
    void ShowStages(CardGrade bestGrade);
    host::Routine WaitForEnd();
    host::Routine Skip();
    void OpenCardGetPopup();

    Ref<host::Clips> timeline;
    std::vector<Stage> stages;
    float TOUCH_BLOCK_DELAY = 1;  // seconds before a touch can skip the sequence
    bool isSkipped = false;
};

}
