#pragma once
#include "screens/store/reveal/card_get_popup.h"

namespace velmorine {

// The show before a pack is opened, in scenes that tell ever more clearly how good its best card is. It is opened with
// a CardGetPopup::Param, hands it on to that popup, and lets its `callback` know once the player has seen the cards.
class GachaPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Gacha";
    struct Stage {
        std::vector<Ref<host::SceneObject>> rarity;  // by the best grade, from C to R
        static void Fields(auto& f) { f("rarity", &Stage::rarity); }
    };
    void OnBack() override {}
    static void Fields(auto& f) {
        using T = GachaPopup;
        Popup::Fields(f), f("timeline", &T::timeline), f("stages", &T::stages);
        f("TOUCH_BLOCK_DELAY", &T::TOUCH_BLOCK_DELAY);
    }

private:
    void OnPopupDidStart() override;
    void OnClose() override;
    void ShowStages(CardGrade best);
    host::Routine WaitForEnd();
    host::Routine Skip();
    void OpenCardGetPopup();

    Ref<host::Clips> timeline;
    std::vector<Stage> stages;
    float TOUCH_BLOCK_DELAY = 1;  // seconds
    bool isSkipped = false;
};

}
