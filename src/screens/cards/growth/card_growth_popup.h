#pragma once
#include "host/clips/clips.h"
#include "shared_ui/cards/card_ability_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_level_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Base class for popups that ask the player to confirm a level-up or upgrade, and then animate it. Before the
// animation, clicking OK sends the event `Execute` instead of closing the popup.
class CardGrowthPopup : public Popup {
public:
    enum class EventType { Wait, Execute };
    struct Param : Popup::Param {
        bool isNotice = false;  // whether to show `noticeText`, a warning about the materials
        std::string noticeText;
    };
    void CloseAsFailed();  // closes the popup with the result "not OK"
    static void VisitFields(auto& visit) {
        using Self = CardGrowthPopup;
        Popup::VisitFields(visit), visit("animClips", &Self::animClips), visit("halo", &Self::halo),
            visit("combine", &Self::combine);
        visit("result", &Self::result), visit("notice", &Self::notice), visit("level", &Self::level);
        visit("ability", &Self::ability), visit("OnEvent", &Self::OnEvent);
    }

protected:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    virtual void OnEvent(int eventIndex) = 0;  // called by animation clips

    void EnterExecuteState();
    void ShowResult();
    void ShowOkButton();
    host::Routine PlayClip(int clipIndex);  // waits until the clip has finished

    Ref<host::Clips> animClips;
    Ref<host::SceneObject> halo, combine, result;
    Ref<host::Text> notice;
    Ref<CardLevelView> level;
    Ref<CardAbilityView> ability;
    EventType state = EventType::Wait;
};

}
