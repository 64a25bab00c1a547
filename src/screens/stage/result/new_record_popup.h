/*
 * Describes a popup that gets its texts ready-made and its cover as a path. The caller sets
 * `isWorldRecord` and must also pick the matching title from the ids below, because the popup
 * doesn't derive it from the flag.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/flow_title.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Announces a new record for a song: a personal best or this week's top score.
class NewRecordPopup : public Popup {
public:
    static constexpr auto layout = "Popup_New_Record";
    // `textId` is for the popup's texts as a whole, the other two for its title.
    static constexpr int textId = 301, worldRecordTextId = 20102009, personalBestTextId = 20102010;
    struct Param : Popup::Param {
        WWWFile::DownloadPath albumPath;
        // `score` is shown as it is, so it must already have its separators.
        std::string albumTitle, score;
        bool isWorldRecord = false;
    };
    static void VisitFields(auto& visit) {
        using Self = NewRecordPopup;
        Popup::VisitFields(visit), visit("album", &Self::album), visit("albumTitle", &Self::albumTitle),
            visit("score", &Self::score);
        visit("world", &Self::world), visit("myBorder", &Self::myBorder), visit("worldBorder", &Self::worldBorder);
        visit("show", &Self::openingAnimation);
    }

private:
    void OnPopupDidStart() override;

    Ref<host::RawImage> album;
    Ref<FlowTitle> albumTitle;
    Ref<host::Text> score;
    Ref<host::SceneObject> world, myBorder, worldBorder;
    Ref<host::Clips> openingAnimation;
};

}
