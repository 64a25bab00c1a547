/*
 * Extends the message popup with a skip button and a picture, both filled from Param when the
 * popup starts. OK means that the player wants to calibrate, and the extra button means skipping.
 */
#pragma once
#include "engine_ext/remote/www_managed.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Asks whether to skip the timing calibration, next to an image of a group member.
class TutorialSkipPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Tutorial_Skip";
    struct Param : MessagePopup::Param {
        std::string skipText;
        // Keeps its default value if the presenter finds no artist.
        WWWFile::DownloadPath artistPath;
    };
    // Closes without Ok(), which TutorialSkipPresenter takes as the choice to skip.
    void OnSkip() {
        PlaySound(PopupSoundType::Select);
        Close();
    }
    static void VisitFields(auto& visit) {
        using Self = TutorialSkipPopup;
        MessagePopup::VisitFields(visit), visit("skipButton", &Self::skipButton), visit("artist", &Self::artist),
            visit("OnSkip", &Self::OnSkip);
    }

private:
    void OnPopupDidStart() override {
        MessagePopup::OnPopupDidStart();
        skipButton->SetText(GetParam<Param>().skipText);
        WWWManaged::SetCdnTexture(artist, GetParam<Param>().artistPath);
    }
    Ref<ExpandButton> skipButton;
    Ref<host::RawImage> artist;
};

}
