#pragma once
#include "shell/answer.h"

#include <string>
#include <vector>

namespace velmorine {

// Which live video the player has selected for a song, and which videos are new. Two presenters show the videos of the
// selected song: LiveVideo selects the one behind the notes. WatchLiveVideo answers OK if the player wants to watch the
// selected one.
class LiveVideoControl {
public:
    static int16_t SelectedVideoCode();  // for the selected song: by default its first video; -1: it has none
    static void SelectVideoCode(int16_t video);

    static bool IsNew(int16_t video);  // true until it has been selected, or shown as selected
    static void FinishNewChecking(int16_t video);

    struct Opened {
        int code = 0;
        std::vector<int16_t> videos;  // those that the player can watch
    };
    static Answer<Opened> VideoList(int16_t music);  // loads the list from the server

    // The event for a new selection, with the title of the video.
    static constexpr const char* NameChanged = "com.corvanthel.livevideo.name";
};

}
