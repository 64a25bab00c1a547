#pragma once

namespace velmorine {

// A piece of the song that the player is looking at.
struct MusicPreview {
    static bool PlayAgain();  // false: he is not looking at one
    static void Stop();
};

}
