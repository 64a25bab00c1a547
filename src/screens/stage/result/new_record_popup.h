#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/flow_title.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Announces a new record for a song: a personal best or a world record.
class NewRecordPopup : public Popup {
public:
    static constexpr auto layout = "Popup_New_Record";
    static constexpr int texts = 301, worldRecordTitle = 20102009, personalBestTitle = 20102010;
    struct Param : Popup::Param {
        WWWFile::DownloadPath albumPath;
        std::string albumTitle, score;
        bool isWorldRecord = false;
    };
    static void Fields(auto& field) {
        using T = NewRecordPopup;
        Popup::Fields(field), field("album", &T::album), field("albumTitle", &T::albumTitle), field("score", &T::score);
        field("world", &T::world), field("myBorder", &T::myBorder), field("worldBorder", &T::worldBorder),
            field("show", &T::show);
    }

private:
    void OnPopupDidStart() override;

    Ref<host::RawImage> album;
    Ref<FlowTitle> albumTitle;
    Ref<host::Text> score;
    Ref<host::SceneObject> world, myBorder, worldBorder;
    Ref<host::Clips> show;  // plays the opening animation
};

}
