#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/clips/clips.h"
#include "shell/popup/popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Announces the winner of the member race, an event in which the members of the music group compete for points.
class TitleJackEventResultPopup : public Popup {
public:
    static constexpr auto layout = "Nr_popup_Titlejack_Announce";
    struct Param : Popup::Param {
        std::string artistName;
        WWWFile::DownloadPath imagePath;
    };
    void OnBack() override { OnClickClose(); }
    static void VisitFields(auto& visit) {
        using Self = TitleJackEventResultPopup;
        Popup::VisitFields(visit), visit("image", &Self::image), visit("artistName", &Self::artistName);
        visit("announceAnimation", &Self::announceAnimation, true), visit("OnClickClose", &Self::OnClickClose);
    }

private:
    void OnPopupDidStart() override;
    void OnClickClose();
    host::Routine PlayOutroAndClose();
    Ref<host::RawImage> image;
    Ref<host::Text> artistName;
    Ref<host::Clips> announceAnimation;  // plays "in" on opening and "out" before closing
    bool isPlayingOutro_ = false;
};

class TitleJackEventResultPresenter : public IPresenter {
    host::Routine Run() override;
};

}
