#pragma once
#include "host/canvas/list.h"
#include "screens/music/live_video_cell.h"
#include "shell/popup/popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

class WatchLiveVideoCellView : public LiveVideoCell {
public:
    struct Param : LiveVideoCell::Param {
        std::string btnText;
        int consumeVideoWatchCount = 0;
    };
    void SetData(const Param& param, std::function<void()> selectCallback);
    static void VisitFields(auto& visit) {
        using Self = WatchLiveVideoCellView;
        LiveVideoCell::VisitFields(visit), visit("selectButton", &Self::selectButton),
            visit("OnSelect", &Self::OnSelect);
        visit("videoWatchCountText", &Self::videoWatchCountText);
    }

private:
    void OnSelect();

    Param param_;
    std::function<void()> selectCallback_;
    Ref<ExpandButton> selectButton;
    Ref<host::Text> videoWatchCountText;
};

// Lets the player spend tickets to watch one of a song's live videos without playing the song.
class WatchLiveVideoPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Watch_Live_Video";
    enum class TouchEvent { Start };
    struct Param : Popup::Param {
        std::vector<WatchLiveVideoCellView::Param> cellParams;
        int16_t music_id = -1;
    };
    static void VisitFields(auto& visit) {
        using Self = WatchLiveVideoPopup;
        Popup::VisitFields(visit), visit("musicAlbum", &Self::musicAlbum), visit("albumPanel", &Self::albumPanel);
        visit("albumName", &Self::albumName), visit("musicName", &Self::musicName);
        visit("ticketText", &Self::ticketText), visit("list", &Self::list), visit("nothing", &Self::emptyNotice);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;

    Ref<host::RawImage> musicAlbum;
    Ref<host::SceneObject> albumPanel, emptyNotice;  // `emptyNotice`: shown if there are no videos
    Ref<FlowTitle> albumName, musicName;
    Ref<host::Text> ticketText;
    Ref<host::List> list;
};

// Shows WatchLiveVideoPopup. The result is OK if the player has chosen a video, which the caller must then start.
class WatchLiveVideoPresenter : public IPresenter {
    host::Routine Run() override;
};

}
