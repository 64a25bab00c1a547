// What the members say, from content/voices/voices.txt, which tells how it is written.
#include "builder.h"
#include "songs/harmony.h"
#include "sound/mix.h"
#include "voices/speech.h"
#include "words.h"

#include <fmt/core.h>

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace velmorine::content {
namespace {

constexpr double loudness = -17;  // LUFS, of the strongest moment: above the music, which gives way

Speaker ReadSpeaker(const std::vector<std::string>& words) {
    std::string_view pitch = words.at(2);
    const auto tone = ReadPitchClass(pitch);
    if (!tone || pitch.size() != 1) throw std::runtime_error("no pitch " + words[2]);
    Speaker speaker{.pitch = *tone + 12. * (pitch[0] - '0' + 1),
                    .throat = Number(words.at(3)),
                    .breath = Number(words.at(4)),
                    .tune = {Number(words.at(5))}};
    for (size_t i = 6; i < words.size(); ++i) speaker.tune.push_back(Number(words[i]));
    return speaker;
}

std::vector<Syllable> ReadSyllables(const std::vector<std::string>& words) {
    std::vector<Syllable> syllables;
    for (size_t i = 3; i < words.size(); ++i) {
        const size_t plus = words[i].find('+');
        if (plus == 0 || plus == words[i].npos) throw std::runtime_error("no syllable " + words[i]);
        syllables.push_back({words[i].substr(0, plus), Number(words[i].substr(plus + 1))});
    }
    if (syllables.empty()) throw std::runtime_error("nothing is said");
    return syllables;
}

std::string RecordVoice(const Speaker& speaker, const std::vector<Syllable>& syllables) {
    Sound sound = Speak(speaker, syllables);
    Apply(sound, Filter::HighPass(120));
    sound.Scale(1 / Peak(sound));
    sound.Add(Room(sound, 0.7, 5000), 0.16);
    FadeOut(sound, 0.25);
    for (int i = 0; i < 2; ++i) {
        sound.Scale(FromDecibels(loudness - LoudestMoment(sound)));
        Limit(sound, -1.5);
    }
    return EncodeOgg(sound, 0.3);
}

}

void PlanVoices(Plan& plan) {
    std::vector<std::pair<std::string, std::vector<std::string>>> members;
    std::istringstream lines(plan.Read("content/voices/voices.txt"));
    for (std::string line; std::getline(lines, line);) try {
            const auto words = Words(line);
            if (words.empty() || words[0][0] == '#') continue;
            if (words[0] == "member") members.emplace_back(line, words);
            else if (words[0] != "say") throw std::runtime_error("neither a member nor what they say");
            else
                for (auto& [own, member] : members)
                    plan.jobs.push_back({.name = fmt::format("{}_{}_{}", member.at(1), words.at(1), words.at(2)),
                                         .inputs = {},
                                         .settings = own + '\n' + line,
                                         .make = [name = fmt::format("{}_{}_{}", member[1], words[1], words[2]),
                                                  speaker = ReadSpeaker(member),
                                                  syllables = ReadSyllables(words)]() -> std::vector<File> {
                                             return {
                                                 {"server/voices/" + name + ".a.bytes", RecordVoice(speaker, syllables)}};
                                         }});
        } catch (const std::exception& error) {
            plan.faults.push_back(fmt::format("content/voices/voices.txt: {}: {}", line, error.what()));
        }
}

}
