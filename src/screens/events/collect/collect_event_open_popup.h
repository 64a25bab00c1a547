#pragma once
#include "host/clips/clips.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Plays the animation that opens a box. The premium box waits for a touch first; the normal box opens by itself.
class CollectEventOpenPopup : public Popup {
public:
    static constexpr auto layout = "Popup_CollectEvent_Open";
    static constexpr int touchPromptTextId = 20403304;
    enum class BoxType { Normal, Premium };
    struct Param : Popup::Param {
        BoxType boxType{};
        std::string touchText;
    };
    void OnBack() override;
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = CollectEventOpenPopup;
        Popup::VisitFields(visit), visit("boxes", &Self::boxAnimations), visit("touchText", &Self::touchText),
            visit("OnTouch", &Self::OnTouch);
    }

private:
    void OnPopupDidStart() override;
    void OnTouch() { OnBack(); }
    void StartOpening();
    static void PlaySFX(int boxIndex);

    std::vector<Ref<host::Clips>> boxAnimations;  // indexed by BoxType; each has the clips "idle" and "open"
    Ref<host::Text> touchText;
    Ref<host::Clips> currentBoxAnimation_;
    bool isOpening_ = false, isListening_ = false;
};

}
