#pragma once
#include <functional>

namespace velmorine {

// Lets other code replay the preview of the song being viewed, for example after an interruption. The song selection
// screen sets `playPreview` when a preview starts and clears it when the preview stops.
struct MusicPreview {
    static inline std::function<void()> playPreview;

    static bool TryPlayAgain() {  // returns false if there is no preview
        if (playPreview) playPreview();
        return bool(playPreview);
    }
};

}
