#include "record.h"

#include "../memory.h"
#include "../sound/mix.h"
#include "../sound/voices.h"
#include "../words.h"

#include <algorithm>
#include <atomic>
#include <deque>
#include <future>
#include <numeric>
#include <random>
#include <thread>

namespace velmorine::content {

namespace {

constexpr double reference = -20;  // LUFS of a part at level 0, while it plays

// Varies the timing and loudness of the notes slightly, as musicians do.
std::vector<Note> Perform(const Score& score, const Part& part, double begin) {
    std::minstd_rand random(std::accumulate(part.name.begin(), part.name.end(), 1u));
    const auto vary = [&](double most) { return most * (double(random()) / (double(random.max()) / 2) - 1); };
    const double loose = part.kind == Part::Drum ? 0.0015 : part.kind == Part::Chords ? 0.005 : 0.003;
    std::vector<Note> notes;
    double strum = 0;
    int last = -1;
    for (size_t i = 0; i < part.played.size(); i++) {
        const ScoreNote& note = part.played[i];
        const bool sungOn = i + 1 < part.played.size() && part.played[i + 1].joined;
        strum = note.at == last ? strum + 0.004 : 0;  // the notes of a chord start one after the other
        last = note.at;
        const double start = begin + score.ToSeconds(note.at) + strum + vary(loose);
        const double end = begin + score.ToSeconds(note.at + note.length) + (sungOn ? 0.03 : -0.015);
        notes.push_back({.start = std::max(0.0, start),
                         .end = std::max(end, start + 0.04),
                         .pitch = double(note.pitch),
                         .velocity = std::clamp(note.velocity * (1 + vary(0.07)), 0.03, 1.0)});
    }
    std::map<double, Note*> sounding;
    for (auto& note : notes) {  // notes end before the same pitch is played again
        if (Note*& before = sounding[note.pitch]; before) before->end = std::min(before->end, note.start - 0.004);
        sounding[note.pitch] = &note;
    }
    return notes;
}

// Makes accompanying parts wider than the vocals. On a single speaker, they sound unchanged.
void Widen(Sound& sound) {
    constexpr size_t late = rate / 60;
    for (size_t i = sound.Size(); i-- > late;) {
        const float side = 0.25f * (sound.left[i - late] + sound.right[i - late]);
        sound.left[i] += side, sound.right[i] -= side;
    }
}

// Raises a part to the level of the vocals in sections that it leads, such as a solo.
void StepForward(Sound& sound, const Score& score, const Part& part, double begin) {
    if (part.kind != Part::Melody || part.level >= 0) return;
    for (auto& section : score.sections) {
        const auto names = Words(section.taps);
        const auto leader = std::ranges::find_if(names, [&](auto& name) {
            const Part* follows = score.Find(name);
            return follows && follows->kind == Part::Melody;
        });
        if (leader == names.end() || *leader != part.name) continue;
        const double from = begin + score.ToSeconds(section.at),
                     to = begin + score.ToSeconds(section.at + section.bars * ticksPerBar);
        for (size_t i = size_t(std::max(0.0, from - 0.02) * rate);
             i < std::min(sound.Size(), size_t((to + 0.1) * rate)); i++) {
            const double now = double(i) / rate;
            const double share = std::clamp(std::min((now - from) / 0.02 + 1, 1 - (now - to) / 0.1), 0.0, 1.0);
            const float gain = float(FromDecibels(-part.level * share));
            sound.left[i] *= gain, sound.right[i] *= gain;
        }
    }
}

Sound PlayPart(const Score& score, const Part& part, double begin, double seconds, const std::vector<double>& kicks) {
    if (part.played.empty()) return Sound(seconds);
    const auto notes = Perform(score, part, begin);
    Sound together;
    for (auto& sound : part.sounds) {
        Sound layer = Play(sound, notes, part.kind == Part::Melody, seconds);
        const bool isFirst = &sound == &part.sounds[0];  // the main sound; the others are quieter
        layer.Scale(FromDecibels(reference - (isFirst ? 0 : 4) - Loudness(layer)));
        if (isFirst) together = std::move(layer);
        else together.Add(layer);
    }
    if (part.low > 0) Apply(together, Filter::HighPass(part.low));
    if (part.high > 0) Apply(together, Filter::LowPass(part.high));
    together.Scale(FromDecibels(reference + part.level - Loudness(together)));
    StepForward(together, score, part, begin);
    if (part.kind == Part::Chords || (part.kind == Part::Melody && part.level < 0)) Widen(together);
    if (part.duck > 0) Duck(together, kicks, part.duck, 0.22);
    return together;
}

// The resources for one song. Songs that are being created share the processor cores, and each plays as many parts at
// once as its memory allows.
class Studio {
public:
    explicit Studio(double seconds) : sound_(seconds * rate * 8 / 1e6), memory_(Needs(1)) { used++; }
    ~Studio() { used--; }
    size_t Musicians(ptrdiff_t partsLeft) {
        const int share = int(std::thread::hardware_concurrency()) / used;
        int count = std::clamp(share, 1, int(partsLeft));
        while (!memory_.Change(Needs(count))) count--;  // one part always fits
        return size_t(count);
    }

private:
    int Needs(int musicians) const { return int((3 + 2 * musicians) * sound_); }  // 3: mix, reverb, echo
    static inline std::atomic<int> used = 0;
    const double sound_;  // size of the whole song in megabytes
    Memory memory_;
};

// Mixes all parts, with reverb and echo.
Sound Mix(const Score& score, double begin, double seconds, Studio& studio) {
    std::vector<double> kicks;
    if (const Part* kick = score.Find("kick"))
        for (auto& note : kick->played) kicks.push_back(begin + score.ToSeconds(note.at));

    Sound mix(seconds), room(seconds), echo(seconds);
    std::deque<std::future<Sound>> playing;
    auto next = score.parts.begin();
    for (auto part = score.parts.begin(); part != score.parts.end(); ++part) {
        const size_t musicians = studio.Musicians(score.parts.end() - part);
        for (; next != score.parts.end() && playing.size() < musicians; ++next)
            playing.push_back(std::async(std::launch::async,
                                         [&, &part = *next] { return PlayPart(score, part, begin, seconds, kicks); }));
        const Sound played = playing.front().get();
        playing.pop_front();
        mix.Add(played, 1, part->pan);
        room.Add(played, part->room, part->pan);
        echo.Add(played, part->echo, part->pan);
    }
    const Sound far = Echo(echo, 0.75 * 60 / score.tempos[0].beatsPerMinute, 0.45);  // three sixteenths later
    mix.Add(far);
    room.Add(far, 0.3);
    Apply(room, Filter::HighPass(220));
    mix.Add(Room(room, 1.9, 5200));
    return mix;
}

// The beginning of a loop includes the sound that still rings from its end. Two rounds are mastered, and the second one
// is used, which avoids a jump at the seam.
Sound Loop(const Sound& mix, size_t round, double loudness) {
    Sound twice;
    twice.Resize(2 * round);
    for (size_t i = 0; i < mix.Size(); i++)
        for (size_t at = i % round; at < 2 * round; at += round)
            twice.left[at] += mix.left[i], twice.right[at] += mix.right[i];
    Master(twice, loudness);
    return twice.Cut(round, 2 * round);
}

}

Sound Record(const Score& score, double loudness) {
    const double length = score.ToSeconds(score.length);
    const double begin = score.loops || score.cut ? 0 : leadIn, seconds = begin + length + (score.cut ? 0 : ringOut);
    Studio studio(seconds);
    Sound mix = Mix(score, begin, seconds, studio);
    if (score.loops) return Loop(mix, size_t(length * rate + 0.5), loudness);
    Master(mix, loudness);
    FadeOut(mix, score.cut ? 0.01 : 0.6 * ringOut);
    return mix;
}

}
