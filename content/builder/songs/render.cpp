#include "render.h"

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

constexpr double referenceLoudness = -20;  // in LUFS: loudness of a part at level 0, ignoring pauses

// Timing of the simulated musicians, in seconds.
constexpr double strumStep = 0.004;   // seconds between the notes of a chord
constexpr double slurOverlap = 0.03;  // seconds by which slurred notes overlap
constexpr double noteGap = 0.015;     // seconds between notes that aren't slurred
constexpr double shortestNote = 0.04;
constexpr double repetitionGap = 0.004;  // minimum seconds between two notes of the same pitch

// Varies the timing and loudness of the notes slightly, as musicians do.
std::vector<Note> PerformPart(const Score& score, const Part& part, double songStart) {
    std::minstd_rand random(std::accumulate(part.name.begin(), part.name.end(), 1u));
    const auto randomOffset = [&](double maximum) {
        return maximum * (double(random()) / (double(random.max()) / 2) - 1);
    };
    const double maxShift = part.kind == Part::Drum ? 0.0015 : part.kind == Part::Chords ? 0.005 : 0.003;
    std::vector<Note> notes;
    double strumDelay = 0;
    int previousTick = -1;
    for (size_t i = 0; i < part.notes.size(); i++) {
        const ScoreNote& note = part.notes[i];
        const bool isNextSlurred = i + 1 < part.notes.size() && part.notes[i + 1].isSlurred;
        strumDelay = note.tick == previousTick ? strumDelay + strumStep : 0;
        previousTick = note.tick;
        const double start = songStart + score.ToSeconds(note.tick) + strumDelay + randomOffset(maxShift);
        const double end =
            songStart + score.ToSeconds(note.tick + note.length) + (isNextSlurred ? slurOverlap : -noteGap);
        notes.push_back({.start = std::max(0.0, start),
                         .end = std::max(end, start + shortestNote),
                         .pitch = double(note.pitch),
                         .velocity = std::clamp(note.velocity * (1 + randomOffset(0.07)), 0.03, 1.0)});
    }
    std::map<double, Note*> lastNoteByPitch;
    for (auto& note : notes) {
        if (Note*& previous = lastNoteByPitch[note.pitch]; previous)
            previous->end = std::min(previous->end, note.start - repetitionGap);
        lastNoteByPitch[note.pitch] = &note;
    }
    return notes;
}

// Widens the stereo image of accompanying parts without changing their sound in mono.
void WidenStereo(Sound& sound) {
    constexpr size_t delaySamples = sampleRate / 60;
    for (size_t i = sound.Size(); i-- > delaySamples;) {
        const float side = 0.25f * (sound.left[i - delaySamples] + sound.right[i - delaySamples]);
        sound.left[i] += side, sound.right[i] -= side;
    }
}

// Raises a part to the level of the vocals in sections where it leads the melody, such as a solo.
void RaiseSolos(Sound& sound, const Score& score, const Part& part, double songStart) {
    if (part.kind != Part::Melody || part.level >= 0) return;
    for (auto& section : score.sections) {
        const auto partNames = SplitWords(section.taps);
        const auto foundLeadName = std::ranges::find_if(partNames, [&](auto& name) {
            const Part* namedPart = score.FindPart(name);
            return namedPart && namedPart->kind == Part::Melody;
        });
        if (foundLeadName == partNames.end() || *foundLeadName != part.name) continue;
        const double start = songStart + score.ToSeconds(section.tick),
                     end = songStart + score.ToSeconds(section.tick + section.bars * ticksPerBar);
        constexpr double fadeInSeconds = 0.02, fadeOutSeconds = 0.1;  // before and after the section
        const size_t firstSample = size_t(std::max(0.0, start - fadeInSeconds) * sampleRate);
        const size_t endSample = std::min(sound.Size(), size_t((end + fadeOutSeconds) * sampleRate));
        for (size_t i = firstSample; i < endSample; i++) {
            const double time = double(i) / sampleRate;
            const double fadeLevel =
                std::clamp(std::min((time - start) / fadeInSeconds + 1, 1 - (time - end) / fadeOutSeconds), 0.0, 1.0);
            const float gain = float(DecibelsToGain(-part.level * fadeLevel));
            sound.left[i] *= gain, sound.right[i] *= gain;
        }
    }
}

Sound RenderPart(const Score& score, const Part& part, double songStart, double totalSeconds,
                 const std::vector<double>& kickTimes) {
    if (part.notes.empty()) return Sound(totalSeconds);
    const auto notes = PerformPart(score, part, songStart);
    Sound partSound;
    for (auto& instrument : part.sounds) {
        Sound layer = RenderNotes(instrument, notes, part.kind == Part::Melody, totalSeconds);
        const bool isMainSound = &instrument == &part.sounds[0];  // the others are 4 dB quieter
        layer.ApplyGain(DecibelsToGain(referenceLoudness - (isMainSound ? 0 : 4) - Loudness(layer)));
        if (isMainSound) partSound = std::move(layer);
        else partSound.MixIn(layer);
    }
    if (part.lowCut > 0) ApplyFilters(partSound, Filter::HighPass(part.lowCut));
    if (part.highCut > 0) ApplyFilters(partSound, Filter::LowPass(part.highCut));
    partSound.ApplyGain(DecibelsToGain(referenceLoudness + part.level - Loudness(partSound)));
    RaiseSolos(partSound, score, part, songStart);
    if (part.kind == Part::Chords || (part.kind == Part::Melody && part.level < 0)) WidenStereo(partSound);
    if (part.duck > 0) Duck(partSound, kickTimes, part.duck, 0.22);
    return partSound;
}

// Divides the CPU cores and memory between the scores that are being rendered.
class RenderingResources {
public:
    explicit RenderingResources(double seconds)
        : bufferMegabytes_(seconds * sampleRate * 8 / 1e6), memory_(MegabytesFor(1)) {
        activeRenderingCount++;
    }
    ~RenderingResources() { activeRenderingCount--; }
    size_t ReserveParallelParts(ptrdiff_t remainingPartCount) {
        const int availableCoreCount = int(std::thread::hardware_concurrency()) / activeRenderingCount;
        int parallelPartCount = std::clamp(availableCoreCount, 1, int(remainingPartCount));
        while (!memory_.Resize(MegabytesFor(parallelPartCount)))
            parallelPartCount--;  // one part always fits, so this ends
        return size_t(parallelPartCount);
    }

private:
    // The mix, its reverb and its echo each need a buffer, and each part that is rendered in parallel needs two.
    int MegabytesFor(int parallelPartCount) const { return int((3 + 2 * parallelPartCount) * bufferMegabytes_); }
    static inline std::atomic<int> activeRenderingCount = 0;
    const double bufferMegabytes_;
    MemoryReservation memory_;
};

// Mixes all parts, with reverb and echo.
Sound MixParts(const Score& score, double songStart, double totalSeconds, RenderingResources& resources) {
    std::vector<double> kickTimes;
    if (const Part* kick = score.FindPart("kick"))
        for (auto& note : kick->notes) kickTimes.push_back(songStart + score.ToSeconds(note.tick));

    Sound mix(totalSeconds), reverbInput(totalSeconds), echoInput(totalSeconds);
    std::deque<std::future<Sound>> pendingParts;
    auto nextToRender = score.parts.begin();
    for (auto part = score.parts.begin(); part != score.parts.end(); ++part) {
        const size_t parallelPartCount = resources.ReserveParallelParts(score.parts.end() - part);
        for (; nextToRender != score.parts.end() && pendingParts.size() < parallelPartCount; ++nextToRender)
            pendingParts.push_back(std::async(std::launch::async, [&, &part = *nextToRender] {
                return RenderPart(score, part, songStart, totalSeconds, kickTimes);
            }));
        const Sound partSound = pendingParts.front().get();
        pendingParts.pop_front();
        mix.MixIn(partSound, 1, part->pan);
        reverbInput.MixIn(partSound, part->room, part->pan);
        echoInput.MixIn(partSound, part->echo, part->pan);
    }
    const double echoDelay = 0.75 * 60 / score.tempos[0].beatsPerMinute;
    const Sound echoes = MakeEcho(echoInput, echoDelay, 0.45);
    mix.MixIn(echoes);
    reverbInput.MixIn(echoes, 0.3);
    ApplyFilters(reverbInput, Filter::HighPass(220));
    mix.MixIn(MakeReverb(reverbInput, 1.9, 5200));
    return mix;
}

// Makes a seamless loop: mixes the sound that rings out after the end into the beginning. Masters two repetitions and
// returns the second one, which avoids a jump at the seam.
Sound MakeLoop(const Sound& mix, size_t loopSize, double loudness) {
    Sound twoRepetitions;
    twoRepetitions.Resize(2 * loopSize);
    for (size_t i = 0; i < mix.Size(); i++)
        for (size_t targetIndex = i % loopSize; targetIndex < 2 * loopSize; targetIndex += loopSize)
            twoRepetitions.left[targetIndex] += mix.left[i], twoRepetitions.right[targetIndex] += mix.right[i];
    Master(twoRepetitions, loudness);
    return twoRepetitions.Slice(loopSize, 2 * loopSize);
}

}

Sound RenderScore(const Score& score, double loudness) {
    const double musicSeconds = score.ToSeconds(score.length);
    const double songStart = score.isLoop || score.isCutOff ? 0 : leadInSeconds,
                 totalSeconds = songStart + musicSeconds + (score.isCutOff ? 0 : ringOutSeconds);
    RenderingResources resources(totalSeconds);
    Sound mix = MixParts(score, songStart, totalSeconds, resources);
    if (score.isLoop) return MakeLoop(mix, size_t(musicSeconds * sampleRate + 0.5), loudness);
    Master(mix, loudness);
    FadeOut(mix, score.isCutOff ? 0.01 : 0.6 * ringOutSeconds);
    return mix;
}

}
