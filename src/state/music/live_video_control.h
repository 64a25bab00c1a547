#pragma once
#include "shell/answer.h"

#include <string>
#include <vector>

namespace velmorine {

// Remembers which live video the player has selected for each song, and which videos are new to them.
// PresenterFactory::Type::LiveVideo lets the player select the video shown behind the notes. WatchLiveVideo lets them
// select a video to watch on its own and returns OK if they do.
class LiveVideoControl {
public:
    // The video selected for the current song: by default its first one, or -1 if the song has no videos.
    static int16_t SelectedVideoCode();
    static void SelectVideoCode(int16_t videoCode);

    static bool IsNew(int16_t videoCode);  // true until the popup LiveVideo first shows the video as selected
    static void FinishNewChecking(int16_t videoCode);

    struct AvailableVideos {
        int code = 0;
        std::vector<int16_t> videos;  // videos that the player can watch
    };
    static Answer<AvailableVideos> VideoList(int16_t songCode);  // loads the list from the server

    // Broadcast with the video's title when a video is selected.
    static constexpr const char* NameChanged = "com.corvanthel.livevideo.name";
};

}
