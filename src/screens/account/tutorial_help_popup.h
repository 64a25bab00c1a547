/*
 * Declares a popup that takes its image paths through Param and keeps only the current page as its
 * own state. The paths are read again from Param on each page turn.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/page_indicator_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Shows a screen's help images, one per page.
class TutorialHelpPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Tutorial_Help";
    static constexpr int textId = 7020;
    struct Param : Popup::Param {
        std::vector<WWWFile::DownloadPath> textures;
    };
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("image", &TutorialHelpPopup::image),
            visit("dots", &TutorialHelpPopup::pageDots);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    void ShowPage(int pageIndex);

    Ref<host::RawImage> image;
    Ref<PageIndicatorView> pageDots;
    // Zero-based index into Param::textures, and 0 even when the list is empty.
    int stepIndex = 0;
};

}
