#pragma once
#include "shell/answer.h"

#include <string>
#include <vector>

namespace velmorine {

// Which live video the player has chosen for a song, and which ones he has not seen yet. Two presenters show those of
// the selected song: LiveVideo for the one behind its notes, and WatchLiveVideo, whose OK means that he now wants to
// watch the chosen one.
class LiveVideoControl {
public:
    static int16_t SelectedVideoCode();  // of the selected song: the first one, until he has chosen; -1: it has none
    static void SelectVideoCode(int16_t video);

    static bool IsNew(int16_t video);  // until it was once chosen, or shown as chosen
    static void FinishNewChecking(int16_t video);

    struct Opened {
        int code = 0;
        std::vector<int16_t> videos;  // that he may watch
    };
    static Answer<Opened> VideoList(int16_t music);  // from the server

    static constexpr const char* NameChanged = "com.corvanthel.livevideo.name";  // with the title that he has chosen
};

}
