#pragma once
#include <functional>

namespace velmorine {

// The preview of the song being viewed. The screen that plays it sets `play`, and clears it when it stops the preview.
struct MusicPreview {
    static inline std::function<void()> play;

    static bool PlayAgain() {  // returns false if there is no preview
        if (play) play();
        return bool(play);
    }
};

}
