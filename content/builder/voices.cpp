// Creates the members' voices from content/voices/voices.txt, which explains its format.
#include "builder.h"
#include "songs/harmony.h"
#include "sound/mix.h"
#include "voices/reader.h"
#include "voices/speech.h"
#include "words.h"

#include <fmt/core.h>

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace velmorine::content {
namespace {

constexpr double voiceLoudness = -17;  // LUFS at the loudest moment

struct Member {
    std::string name, phoneticName;  // `phoneticName`: spelling for English speech
    Speaker speaker;
};

// The words after the first are name, phonetic name, pitch, formant scale, breathiness and pitch
// offsets. One offset is required because ScheduleTones takes a remainder by their number.
Member ParseMember(const Words& words) {
    std::string_view remainingText = words.at(3);
    const auto pitchClass = ParsePitchClass(remainingText);
    if (!pitchClass || remainingText.size() != 1) throw std::runtime_error("invalid pitch " + words[3]);
    // The character left over is the octave. Pitch class 0 in octave 4 gives 0 + 12 * (4 + 1) =
    // 60, middle C.
    Speaker speaker{.pitch = *pitchClass + 12. * (remainingText[0] - '0' + 1),
                    .formantScale = ParseNumber(words.at(4)),
                    .breathiness = ParseNumber(words.at(5)),
                    .pitchOffsets = {ParseNumber(words.at(6))}};
    for (size_t i = 7; i < words.size(); ++i) speaker.pitchOffsets.push_back(ParseNumber(words[i]));
    return {.name = words[1], .phoneticName = words[2], .speaker = speaker};
}

// Splits a word such as `ka+0.2` into the sounds `ka` and 0.2 seconds. An empty list is refused
// because Speak reads the first tone without checking.
std::vector<Syllable> ParseSyllables(const Words& words) {
    std::vector<Syllable> syllables;
    for (size_t i = 3; i < words.size(); ++i) {
        const size_t plusSign = words[i].find('+');
        if (plusSign == 0 || plusSign == words[i].npos)
            throw std::runtime_error("a syllable needs SOUNDS+SECONDS, not " + words[i]);
        syllables.push_back({words[i].substr(0, plusSign), ParseNumber(words[i].substr(plusSign + 1))});
    }
    if (syllables.empty()) throw std::runtime_error("this line has no syllables");
    return syllables;
}

// The first `{}` in the text is replaced with the member's name. An octave between two members
// becomes half an octave here: pitch 62 gives 220 Hz and 74 gives 311 Hz.
Sound SpeakEnglish(const Member& member, const Words& words) {
    std::string text;
    for (size_t i = 3; i < words.size(); ++i) text += (i > 3 ? " " : "") + words[i];
    if (const size_t placeholder = text.find("{}"); placeholder != text.npos)
        text.replace(placeholder, 2, member.phoneticName);
    // Halves the differences in pitch between the members.
    const double hertz = 220 * std::exp2((member.speaker.pitch - 62) / 24);
    return ReadAloud(text, hertz, member.speaker.formantScale);
}

std::string MasterAndEncode(Sound sound) {
    ApplyFilters(sound, Filter::HighPass(120));
    sound.ApplyGain(1 / PeakLevel(sound));
    sound.MixIn(MakeReverb(sound, 0.7, 5000), 0.16);
    FadeOut(sound, 0.25);
    // Limiting the peaks can lower the loudness, so a second round brings it closer to the target.
    // The limiter comes after the gain, which could otherwise push peaks over the threshold.
    for (int i = 0; i < 2; ++i) {
        sound.ApplyGain(DecibelsToGain(voiceLoudness - MaxLoudness(sound)));
        LimitPeaks(sound, -1.5);
    }
    return EncodeOgg(sound, 0.3);
}

}

// Plans one job for each pair of a `say` line and a member declared above it. Members further down
// don't get that line.
void PlanVoices(BuildContext& context) {
    std::vector<std::pair<std::string, Member>> members;
    std::istringstream lines(context.Read("content/voices/voices.txt"));
    // The try block is the loop's body, so a faulty line is reported and the following ones are
    // still read.
    for (std::string line; std::getline(lines, line);) try {
            const auto words = SplitWords(line);
            if (words.empty() || words[0][0] == '#') continue;
            if (words[0] == "member") {
                members.emplace_back(line, ParseMember(words));
                continue;
            }
            if (words[0] != "say") throw std::runtime_error("a line must start with \"member\" or \"say\"");
            const bool isEnglish = words.at(2) == "en";
            // Syllables are parsed here so that mistakes are reported with their line. The
            // characters of English text aren't checked until the job runs.
            const auto syllables = isEnglish ? std::vector<Syllable>() : ParseSyllables(words);
            for (auto& [memberLine, member] : members) {
                const std::string name = fmt::format("{}_{}_{}", member.name, words[1], words[2]);
                // Copies what it uses, because the job outlives this iteration.
                const auto createFiles = [=]() -> std::vector<File> {
                    Sound sound = isEnglish ? SpeakEnglish(member, words) : Speak(member.speaker, syllables);
                    return {{"server/voices/" + name + ".a.bytes", MasterAndEncode(std::move(sound))}};
                };
                // `settings` holds the two lines that the voice is made from, so a change to
                // either one alters it.
                context.jobs.push_back(
                    {.name = name, .inputs = {}, .settings = memberLine + '\n' + line, .createFiles = createFiles});
            }
        } catch (const std::exception& error) {
            context.errors.push_back(fmt::format("content/voices/voices.txt: {}: {}", line, error.what()));
        }
}

}
