#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/flow_title.h"
#include "foundation/event/broadcast_tunnel.h"
#include "shell/view.h"
#include "state/music/live_video_control.h"
#include "state/music/songs.h"

#include <algorithm>

namespace velmorine {

// A list cell for a live video (a concert recording). If the video is locked, the cell shows how to unlock it.
class LiveVideoCell : public View {
public:
    struct Param {
        bool isNew = false, isLocked = true;
        std::string conditionText;
        int16_t videoCode = -1;
        std::string videoName;
    };
    // Returns the cell parameters for the song's videos. Videos that aren't in `availableVideos` are shown as locked.
    template <class CellParam>
    static std::vector<CellParam> GetCellParams(const Song& song,
                                                const LiveVideoControl::AvailableVideos& availableVideos) {
        std::vector<CellParam> params;
        for (const LiveVideo* video : song.LiveVideoDatas()) {
            CellParam& param = params.emplace_back();
            param.videoCode = video->Code();
            param.isLocked = std::ranges::find(availableVideos.videos, video->Code()) == availableVideos.videos.end();
            param.conditionText = video->ConditionText(), param.videoName = video->VideoName();
        }
        return params;
    }

    static void VisitFields(auto& visit) {
        using Self = LiveVideoCell;
        View::VisitFields(visit), visit("newIcon", &Self::newIcon), visit("videoTitle", &Self::videoTitle),
            visit("lockGroup", &Self::lockGroup);
        visit("conditionText", &Self::conditionText);
    }

protected:
    void ShowVideo(const Param& param) {
        // `param.isNew` may be outdated, because the badge disappears once the video is shown as selected.
        newIcon->SetActive(param.isNew && LiveVideoControl::IsNew(param.videoCode));
        lockGroup->SetActive(param.isLocked);
        videoTitle->SetText(param.videoName), conditionText->SetText(param.isLocked ? param.conditionText : "");
    }
    static void SelectVideo(const Param& param) {
        LiveVideoControl::SelectVideoCode(param.videoCode);
        BroadcastTunnel<std::string, std::string>::Notify(LiveVideoControl::NameChanged, param.videoName);
    }

    Ref<host::SceneObject> newIcon, lockGroup;
    Ref<FlowTitle> videoTitle, conditionText;
};

}
