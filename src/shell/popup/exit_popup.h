#pragma once
#include "basic/urls_control.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Asks whether to quit the game. Can also show a banner, which raises EVENT::Image when clicked.
class ExitPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Exit";
    enum class EVENT { Image };
    struct Param : MessagePopup::Param {
        WWWFile::DownloadPath imagePath;  // image of the banner; if empty, there is no banner
    };
    static void VisitFields(auto& visit) {
        MessagePopup::VisitFields(visit), visit("image", &ExitPopup::image),
            visit("OnClickImage", &ExitPopup::OnClickImage);
    }

private:
    void OnPopupDidStart() override {
        MessagePopup::OnPopupDidStart();
        const auto& path = GetParam<Param>().imagePath;
        image->object().SetActive(bool(path));
        if (path) URLsControl::SetCdnTexture(image, path);
    }
    void OnClickImage() { DoEvent(EVENT::Image); }
    Ref<host::RawImage> image;
};

}
