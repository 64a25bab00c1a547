#pragma once
#include "host/canvas/toggle.h"
#include "shell/popup/popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

class MusicListSortPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Recommended_Sort_Refine";
    struct Param : Popup::Param {
        // The current sort order and filters, with the same values as in SelectMusicControl.
        int sort = 0, attributes = 0, clear = 0;
    };
    struct Result : Popup::Result {
        int sort = 0, attributes = 0, clear = 0;
    };
    static void VisitFields(auto& visit) {
        using Self = MusicListSortPopup;
        Popup::VisitFields(visit), visit("sort", &Self::sortToggles), visit("attributes", &Self::attributeToggles),
            visit("clear", &Self::clearToggles);
        visit("OnChoose", &Self::OnChoose);
    }

private:
    void OnPopupDidStart() override;
    void OnChoose(host::Toggle& toggle);
    // A group of toggles. The first one stands for the value 0, and each of the others for one bit.
    using ToggleGroup = std::vector<Ref<host::Toggle>>;
    ToggleGroup sortToggles, attributeToggles, clearToggles;
};

class MusicListSortPresenter : public IPresenter {
    host::Routine Run() override;
};

}
