#pragma once
#include "play/loading/ingame_loading.h"

namespace velmorine {

// Songs can be played before the game has its own song selection, loading and result: these screens stand in for them.
// Each goes when the real one registers itself.
struct DemoPlay {
    struct Song {
        int16_t code;
        const char* file;
        struct Text {
            const char *korean, *japanese, *english;
            std::string Read() const;  // in the player's language
        } title, mood;
    };
    static std::span<const Song> Songs();

    static PlaySetup Setup();  // of what is chosen
};

}
