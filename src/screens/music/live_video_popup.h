/*
 * Declares the popup for choosing a song's live video, its rows and the presenter that opens it. A
 * row adds a toggle to the shared LiveVideoCell, and OnToggle passes the choice on.
 */
#pragma once
#include "host/canvas/list.h"
#include "host/canvas/toggle.h"
#include "screens/music/live_video_cell.h"
#include "shell/popup/popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

class LiveVideoCellView : public LiveVideoCell {
public:
    struct Param : LiveVideoCell::Param {
        // The row needs both texts, since it swaps them whenever its toggle changes.
        std::string selectText, selectedText;
    };
    void SetData(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = LiveVideoCellView;
        LiveVideoCell::VisitFields(visit), visit("selectToggle", &Self::selectToggle),
            visit("toggleText", &Self::toggleText);
        visit("OnToggle", &Self::OnToggle);
    }

private:
    void OnToggle(host::Toggle& toggle);
    void FinishNewChecking();

    // A copy of the parameters last shown, needed when the player uses the toggle after SetData
    // has returned.
    Param param_;
    Ref<host::Toggle> selectToggle;
    Ref<host::Text> toggleText;
};

// Lets the player select the video that plays behind a song's notes.
class LiveVideoPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Live_Video";
    struct Param : Popup::Param {
        std::vector<LiveVideoCellView::Param> cellParams;
    };
    static void VisitFields(auto& visit) { Popup::VisitFields(visit), visit("list", &LiveVideoPopup::list); }

private:
    void OnRefresh() override;
    Ref<host::List> list;
};

class LiveVideoPresenter : public IPresenter {
    host::Routine Run() override;
};

}
