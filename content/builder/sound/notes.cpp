/*
 * Splits a sound name into an instrument and an optional pitch change, then passes the notes to
 * the sampled or the synthesised renderer.
 */
#include "../words.h"
#include "voices.h"

#include <cctype>

namespace velmorine::content {

Sound RenderNotes(const std::string& soundName, std::vector<Note> notes, bool isMelody, double seconds) {
    const size_t atSign = soundName.find('@'), colon = soundName.find(':');
    const std::string instrument = soundName.substr(0, std::min(atSign, colon));
    for (auto& note : notes) {
        // The number after '@' shifts the pitch, so "lead@12" plays an octave higher; after ':' it
        // replaces the pitch.
        if (atSign != std::string::npos) note.pitch += ParseNumber(soundName.substr(atSign + 1));
        if (colon != std::string::npos) note.pitch = ParseNumber(soundName.substr(colon + 1));
    }
    if (instrument.starts_with("kit"))
        return RenderSampledNotes(int(ParseNumber(instrument.substr(3))), true, false, notes, seconds);
    if (std::isdigit(instrument[0]))
        return RenderSampledNotes(int(ParseNumber(instrument)), false, isMelody, notes, seconds);
    return RenderSynthesisedNotes(instrument, notes, seconds);
}

}
