#pragma once
#include "play/loading/ingame_loading.h"

namespace velmorine {

// Songs can be played before the game has its own song selection, loading and result: these screens stand in for them,
// with a unit of five cards. Each goes when the real one registers itself.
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

    static void Start(int16_t song, Difficult difficulty);  // leads to its loading
    static PlaySetup Setup();                               // of what is chosen

    // For development.
    static inline std::optional<float> autoPlayError;  // it plays by itself, that many seconds beside the notes
    static inline float startSec = 0;                  // in the chart
};

void RegisterPlay();  // all screens of a play, and their components

}
