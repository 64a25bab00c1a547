/*
 * Builds a part from its words: type, name and sounds come first, then options in any order. Each
 * option writes its number directly into a field of the part.
 */
#include "../words.h"
#include "score.h"

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {

Part ParsePart(const std::vector<std::string>& words) {
    if (words.size() < 3) throw std::runtime_error("a part needs a type, a name and a sound");
    // The index in this list is cast to Part::Kind, so both must have the same order.
    static const std::vector<std::string> typeNames = {"melody", "chords", "bass", "drum"};
    const auto type = std::ranges::find(typeNames, words[0]);
    if (type == typeNames.end()) throw std::runtime_error("unknown type of part: " + words[0]);
    std::string sounds = words[2];
    // "a+b" becomes two sounds. The first is the main one, which RenderPart mixes louder than the
    // others.
    std::ranges::replace(sounds, '+', ' ');
    Part part{
        .kind = Part::Kind(type - typeNames.begin()), .name = words[1], .sounds = SplitWords(sounds), .notes = {}};

    const std::map<std::string, double*> options = {
        {"level", &part.level},    {"pan", &part.pan},    {"room", &part.room},    {"echo", &part.echo},
        {"duck", &part.duck},      {"low", &part.lowCut}, {"high", &part.highCut}, {"around", &part.chordCentre},
        {"notes", &part.chordSize}};
    for (size_t i = 3; i < words.size(); i++) {
        if (words[i] == "open") {
            part.isOpen = true;
            continue;
        }
        const auto option = options.find(words[i]);
        // Moves on to the value only if the option is known. If the value is missing, the index is
        // past the end, so the message uses the last word.
        if (option == options.end() || ++i == words.size())
            throw std::runtime_error("part " + part.name + ": option " + words[std::min(i, words.size() - 1)] +
                                     " is unknown or has no value");
        *option->second = ParseNumber(words[i]);
    }
    return part;
}

}
