#pragma once
#include "shell/answer.h"

#include <string>
#include <vector>

namespace velmorine {

// Stores which live video the player has selected for each song, and which videos are new. Two presenters list the
// videos of the selected song: LiveVideo selects the one to play behind the notes. WatchLiveVideo returns OK if the
// player wants to watch the selected one.
class LiveVideoControl {
public:
    static int16_t SelectedVideoCode();  // of the selected song: its first video by default, -1 if it has none
    static void SelectVideoCode(int16_t videoCode);

    static bool IsNew(int16_t videoCode);  // until the player has selected it or seen it selected
    static void FinishNewChecking(int16_t videoCode);

    struct AvailableVideos {
        int code = 0;
        std::vector<int16_t> videos;  // those that the player can watch
    };
    static Answer<AvailableVideos> VideoList(int16_t music);  // loads the list from the server

    // The event key for a new selection, sent with the video's title.
    static constexpr const char* NameChanged = "com.corvanthel.livevideo.name";
};

}
