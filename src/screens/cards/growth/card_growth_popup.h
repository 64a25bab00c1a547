#pragma once
#include "host/clips/clips.h"
#include "shared_ui/cards/card_ability_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_level_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Asks whether a card may grow, and then shows how it does. OK does not close the popup at first: it raises `Execute`,
// for whom the server is asked. Who has its answer lets the clips play, in which nothing can be pressed, and in the end
// OK stands there alone.
class CardGrowthPopup : public Popup {
public:
    enum class EventType { Wait, Execute };
    struct Param : Popup::Param {
        bool isNotice = false;  // something rare would be used up
        std::string noticeText;
    };
    void GiveUp();  // closes it: nothing will come of this any more
    static void Fields(auto& f) {
        using T = CardGrowthPopup;
        Popup::Fields(f), f("animClips", &T::animClips), f("halo", &T::halo), f("combine", &T::combine);
        f("result", &T::result), f("notice", &T::notice), f("level", &T::level), f("ability", &T::ability);
        f("OnEvent", &T::OnEvent);
    }

protected:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    virtual void OnEvent(int index) = 0;  // of a clip

    void BeginResult();
    void ShowResult();  // in place of what was combined
    void EndResult();
    host::Routine Play(int clip);  // to its end

    Ref<host::Clips> animClips;
    Ref<host::SceneObject> halo, combine, result;
    Ref<host::Text> notice;
    Ref<CardLevelView> level;
    Ref<CardAbilityView> ability;
    EventType state = EventType::Wait;
};

}
