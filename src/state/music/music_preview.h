#pragma once
#include <functional>

namespace velmorine {

// Lets other code replay the preview of the song being viewed, for example after an interruption. The song selection
// screen sets `playPreview` when it starts a preview, and clears it when it stops the preview.
struct MusicPreview {
    static inline std::function<void()> playPreview;

    static bool PlayAgain() {  // returns false if there is no preview
        if (playPreview) playPreview();
        return bool(playPreview);
    }
};

}
