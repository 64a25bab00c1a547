#pragma once
#include "native/sound/mina_audio.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Shows the credits and closes automatically at the end.
class CreditPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Credit";
    void SpeedUp() { SetSpeed(2); }
    void SpeedDown() { SetSpeed(1); }
    bool ResetAudio();  // restarts the music after the game was in the background; returns whether it is playing

    void Update() override;
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("anim", &CreditPopup::anim);
        visit("SpeedUp", &CreditPopup::SpeedUp), visit("SpeedDown", &CreditPopup::SpeedDown);
    }

private:
    using Tracks = std::vector<Ref<MinaAudio>>;
    void OnPopupDidStart() override;
    void OnClose() override;
    void SetSpeed(float speed);
    void PlayCreditBGM();

    Ref<host::Clips> anim;  // contains the clip "credit"
    Tracks previousTracks;
    bool hasMusic_ = false;  // whether music was turned on when the popup opened
};

}
