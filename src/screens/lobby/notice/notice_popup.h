#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/toggle.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// A news image shown when the player enters the lobby. They can hide it for the rest of the day.
class NoticePopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Notice";
    enum class EVENT { Today, Image };
    struct Param : MessagePopup::Param {
        WWWFile::DownloadPath imagePath;
    };
    static void Fields(auto& field) {
        using T = NoticePopup;
        MessagePopup::Fields(field), field("image", &T::image), field("todayToggle", &T::todayToggle);
        field("OnTodayCheck", &T::OnTodayCheck), field("OnClickImage", &T::OnClickImage);
    }

private:
    void OnPopupDidStart() override;
    void OnTodayCheck();
    void OnClickImage() { DoEvent(EVENT::Image); }

    Ref<host::RawImage> image;
    Ref<host::Toggle> todayToggle;
};

}
