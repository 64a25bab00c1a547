/*
 * Turns the text description of the sound effects into build jobs. PlanEffects registers the sound
 * files that a header names as required, then adds one job for each effect that ParseEffects
 * returns. Rendering waits until a job runs: MakeEffect then mixes the layers, adds reverb, trims
 * the end and sets the loudness.
 */
#include "builder.h"
#include "songs/harmony.h"
#include "sound/mix.h"
#include "sound/voices.h"
#include "words.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <regex>
#include <sstream>

// Creates the sound effects from content/sounds/effects.txt, which explains its format.
namespace velmorine::content {

namespace {

struct Layer {
    std::string soundName;
    double decibels = 0;
    std::vector<Note> notes;
};

struct Effect {
    std::string name, definition;
    double loudness = 0, reverbAmount = 0, maxSeconds = 5;
    std::vector<Layer> layers;
};

// Returns 60 for "x", otherwise the pitch class plus 12 per octave: class 0 with octave 4 gives 0
// + 12 * 5 = 60. Exactly one character must follow the pitch class.
double ParsePitch(const std::string& text) {
    if (text == "x") return 60;
    std::string_view remainingText = text;
    const auto pitch = ParsePitchClass(remainingText);
    if (!pitch || remainingText.size() != 1) throw std::runtime_error("invalid pitch " + text);
    return *pitch + 12 * (remainingText[0] - '0' + 1);
}

// Appends the notes of one word, pitch@start+length, with an optional >lastPitch after the pitch
// and *count/interval at the end: "x@0+0.1*3/0.2" gives three notes of length 0.1 that start at 0,
// 0.2 and 0.4.
void ParseNotes(const std::string& noteText, std::vector<Note>& notes) {
    static const std::regex pattern(R"(([^>@]+)(?:>([^@]+))?@([^+]+)\+([^*]+)(?:\*([^/]+)/(.+))?)");
    std::smatch match;
    if (!std::regex_match(noteText, match, pattern)) throw std::runtime_error("invalid note " + noteText);
    const double firstPitch = ParsePitch(match[1]), lastPitch = match[2].matched ? ParsePitch(match[2]) : firstPitch;
    const int repetitionCount = match[5].matched ? int(ParseNumber(match[5])) : 1;
    for (int i = 0; i < repetitionCount; i++) {
        const double start = ParseNumber(match[3]) + (repetitionCount > 1 ? i * ParseNumber(match[6]) : 0);
        // Spreads the pitches evenly, rounded to whole numbers: three notes from 60 to 67 get 60,
        // 64 and 67. The maximum avoids a division by zero for a single note.
        const double pitch = std::round(firstPitch + (lastPitch - firstPitch) * i / std::max(1, repetitionCount - 1));
        notes.push_back({.start = start, .end = start + ParseNumber(match[4]), .pitch = pitch, .velocity = 0.85});
    }
}

std::vector<Effect> ParseEffects(const std::string& text) {
    std::vector<Effect> effects;
    std::istringstream stream(text);
    int lineNumber = 0;
    for (std::string line; std::getline(stream, line);) try {
            lineNumber++;
            const auto words = SplitWords(line);
            if (words.empty() || words[0] == "#") continue;
            // A leading space marks a layer of the latest effect; other lines start a new effect.
            if (line[0] != ' ') {
                effects.push_back({.name = words.at(0), .loudness = ParseNumber(words.at(1))});
                for (size_t i = 2; i < words.size(); i += 2)
                    (words[i] == "room" ? effects.back().reverbAmount : effects.back().maxSeconds) =
                        ParseNumber(words.at(i + 1));
            } else {
                Layer layer{.soundName = words.at(0), .decibels = ParseNumber(words.at(1))};
                for (size_t i = 2; i < words.size(); i++) ParseNotes(words[i], layer.notes);
                effects.back().layers.push_back(std::move(layer));
            }
            // Skipped lines don't get here, so editing comments or blank lines leaves the job's
            // settings unchanged.
            effects.back().definition += line + "\n";
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("content/sounds/effects.txt, line {}: {}", lineNumber, error.what()));
        }
    return effects;
}

Sound MakeEffect(const Effect& effect) {
    double lastNoteEnd = 0;
    for (auto& layer : effect.layers)
        for (auto& note : layer.notes) lastNoteEnd = std::max(lastNoteEnd, note.end);
    Sound sound(lastNoteEnd + 2.5);
    for (auto& [soundName, decibels, notes] : effect.layers) {
        const Sound layer = RenderNotes(soundName, notes, false, lastNoteEnd + 2.5);
        // Brings the layer to its stated loudness however loud it was rendered: from a measured
        // -20 to a wanted -6, the gain is 14 decibels.
        sound.MixIn(layer, DecibelsToGain(decibels - MaxLoudness(layer)));
    }
    sound.ApplyGain(1 / PeakLevel(sound));
    if (effect.reverbAmount > 0)
        sound.MixIn(MakeReverb(sound, 0.4 + 2 * effect.reverbAmount, 6000), effect.reverbAmount);

    const float threshold = float(0.002 * PeakLevel(sound));  // quieter samples at the end are trimmed
    size_t sampleCount = sound.Size();
    while (sampleCount > 1 && std::abs(sound.left[sampleCount - 1]) < threshold &&
           std::abs(sound.right[sampleCount - 1]) < threshold)
        sampleCount--;
    // The limit can only shorten the sound. The fade must come afterwards, so that it covers the
    // last third of what remains.
    sound.Resize(std::min(sampleCount, size_t(effect.maxSeconds * sampleRate)));
    FadeOut(sound, double(sound.Size()) / sampleRate / 3);
    // Limiting peaks can lower the loudness, so a second round corrects it. The limiter comes last
    // because the peak limit takes precedence over the loudness.
    for (int i = 0; i < 2; i++) {
        sound.ApplyGain(DecibelsToGain(effect.loudness - MaxLoudness(sound)));
        LimitPeaks(sound, -1.5);
    }
    return sound;
}

}

void PlanEffects(BuildContext& context) {
    // Makes the build fail if a sound named in this header is missing.
    const std::string headerPath = "src/basic/paths/sound_names.h", headerText = context.Read(headerPath);
    static const std::regex namePattern(R"re((BGM|SOUND)_\w+ = "([^"]+)")re");
    for (std::sregex_iterator match(headerText.begin(), headerText.end(), namePattern), end; match != end; ++match)
        context.requiredFiles.emplace_back(((*match)[1] == "BGM" ? "new_bgm/" : "new_soundfx/") + (*match)[2].str(),
                                           headerPath);
    for (auto& effect : ParseEffects(context.Read("content/sounds/effects.txt")))
        context.jobs.push_back(
            {.name = effect.name,
             .inputs = {},
             .settings = effect.definition,
             .createFiles = [=]() -> std::vector<File> {
                 // Runs after the parsed list is gone, so the lambda holds its own copy of the
                 // effect.
                 return {{"new_soundfx/" + effect.name + ".a.bytes", EncodeOgg(MakeEffect(effect), 0.4)}};
             }});
}

}
