#pragma once
#include "shell/answer.h"

#include <string>
#include <vector>

namespace velmorine {

// Stores which live video the player has selected for each song, and which videos are new. The presenter LiveVideo lets
// the player select the video to show behind the notes. WatchLiveVideo returns OK if the player wants to watch a video
// on its own, and selects that video.
class LiveVideoControl {
public:
    // -1 if the selected song has no video; its first video until the player selects another.
    static int16_t SelectedVideoCode();
    static void SelectVideoCode(int16_t videoCode);

    static bool IsNew(int16_t videoCode);  // true until the popup LiveVideo has shown the video as selected
    static void FinishNewChecking(int16_t videoCode);

    struct AvailableVideos {
        int code = 0;
        std::vector<int16_t> videos;  // videos that the player can watch
    };
    static Answer<AvailableVideos> VideoList(int16_t songCode);  // loads the list from the server

    // Event key for a changed selection, sent with the video's title.
    static constexpr const char* NameChanged = "com.corvanthel.livevideo.name";
};

}
