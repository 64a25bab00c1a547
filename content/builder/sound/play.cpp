/*
 * Chooses between sampled and synthesised playback from the form of the sound name, after applying
 * the pitch suffix to its own copy of the notes.
 */
#include "../words.h"
#include "voices.h"

#include <cctype>

namespace velmorine::content {

Sound PlayNotes(const std::string& sound, std::vector<Note> notes, bool isMelody, double seconds) {
    const size_t atSign = sound.find('@'), colon = sound.find(':');
    // `npos` is the largest `size_t`, so without a suffix the whole string is the name.
    const std::string name = sound.substr(0, std::min(atSign, colon));
    for (auto& note : notes) {
        if (atSign != std::string::npos) note.pitch += ParseNumber(sound.substr(atSign + 1));
        if (colon != std::string::npos) note.pitch = ParseNumber(sound.substr(colon + 1));
    }
    if (name.starts_with("kit")) return PlaySampled(int(ParseNumber(name.substr(3))), true, false, notes, seconds);
    if (std::isdigit(name[0])) return PlaySampled(int(ParseNumber(name)), false, isMelody, notes, seconds);
    return PlaySynthesised(name, notes, seconds);
}

}
