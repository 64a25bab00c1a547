#pragma once
#include "shell/answer.h"

#include <string>
#include <vector>

namespace velmorine {

// Stores which live video the player has selected for each song, and which videos are new. Two presenters list the
// selected song's videos: in LiveVideo, the player selects the one to play behind the notes. WatchLiveVideo returns OK
// if the player wants to watch the selected video.
class LiveVideoControl {
public:
    // -1 if the selected song has no video; its first video until the player selects another.
    static int16_t SelectedVideoCode();
    static void SelectVideoCode(int16_t videoCode);

    static bool IsNew(int16_t videoCode);  // true until the player has selected the video, or seen it selected
    static void FinishNewChecking(int16_t videoCode);

    struct AvailableVideos {
        int code = 0;
        std::vector<int16_t> videos;  // videos that the player can watch
    };
    static Answer<AvailableVideos> VideoList(int16_t music);  // loads the list from the server

    // Event key for a changed selection, sent with the video's title.
    static constexpr const char* NameChanged = "com.corvanthel.livevideo.name";
};

}
