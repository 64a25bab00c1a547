#pragma once
#include <functional>

namespace velmorine {

// A piece of the song that the player is looking at. The screen that plays it fills this in, and empties it when it
// goes.
struct MusicPreview {
    static inline std::function<void()> play;

    static bool PlayAgain() {  // false: he is not looking at one
        if (play) play();
        return bool(play);
    }
};

}
