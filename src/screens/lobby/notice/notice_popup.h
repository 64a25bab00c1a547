#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/toggle.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// A news image shown when players enter the lobby. They can hide it for the rest of the day.
class NoticePopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Notice";
    enum class EVENT { Today, Image };
    struct Param : MessagePopup::Param {
        WWWFile::DownloadPath imagePath;
    };
    static void VisitFields(auto& visit) {
        using Self = NoticePopup;
        MessagePopup::VisitFields(visit), visit("image", &Self::image), visit("todayToggle", &Self::todayToggle);
        visit("OnTodayCheck", &Self::OnTodayCheck), visit("OnClickImage", &Self::OnClickImage);
    }

private:
    void OnPopupDidStart() override;
    void OnTodayCheck();
    void OnClickImage() { DoEvent(EVENT::Image); }

    Ref<host::RawImage> image;
    Ref<host::Toggle> todayToggle;
};

}
