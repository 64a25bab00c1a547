/*
 * Synthesises a voice from syllables spelt with one letter per sound. ScheduleTones looks the
 * letters up in `phonemes` and gives each sound a start and a pitch. Speak then walks through the
 * time in short blocks, lets formants, volumes and pitch glide towards those of the current tone,
 * and sends harmonics and breath noise through a chain of resonances. The random generator has a
 * fixed seed, so repeated runs of a build give the same sound.
 */
#include "speech.h"

#include "../sound/mix.h"

#include <algorithm>
#include <array>
#include <map>
#include <numbers>
#include <random>
#include <stdexcept>

namespace velmorine::content {
namespace {

constexpr double fullTurn = 2 * std::numbers::pi;

// The formants of a speech sound, and the volumes of its voice, breath and hiss.
struct Phoneme {
    double formant1, formant2, formant3;  // hertz
    // An entry with three numbers gets these defaults: a fully voiced sound without noise, of
    // flexible length.
    double voice = 1, breath = 0, hiss = 0, hissHertz = 6000;
    double seconds = 0;  // 0 to fill the rest of the syllable
};

const std::map<char, Phoneme> phonemes = {
    {'a', {850, 1350, 2850}},
    {'e', {560, 2100, 2900}},
    {'i', {340, 2700, 3300}},
    {'o', {540, 950, 2750}},
    {'u', {390, 980, 2650}},
    {'E', {680, 1200, 2800}},
    {'U', {400, 1500, 2700}},
    {'m', {270, 1100, 2200, 0.34, 0, 0, 0, 0.065}},
    {'n', {280, 1650, 2600, 0.36, 0, 0, 0, 0.06}},
    {'N', {290, 2100, 2750, 0.36, 0, 0, 0, 0.11}},
    {'l', {380, 1350, 2900, 0.6, 0, 0, 0, 0.06}},
    {'r', {380, 1300, 1900, 0.6, 0, 0, 0, 0.05}},
    {'w', {340, 720, 2400, 0.7, 0, 0, 0, 0.06}},
    {'y', {300, 2500, 3200, 0.7, 0, 0, 0, 0.055}},
    {'h', {700, 1500, 2800, 0.05, 0.9, 0, 0, 0.06}},
    {'s', {320, 1700, 2700, 0, 0, 0.16, 7200, 0.1}},
    {'z', {300, 1700, 2700, 0.4, 0, 0.1, 6800, 0.07}},
    {'S', {320, 1900, 2700, 0, 0, 0.2, 4200, 0.09}},
    {'t', {350, 1800, 2700, 0, 0, 0.2, 5200, 0.03}},
    {'d', {320, 1750, 2700, 0.25, 0, 0.08, 4800, 0.035}},
    {'C', {330, 2000, 2800, 0, 0, 0.24, 4600, 0.07}},
    {'J', {320, 2000, 2800, 0.2, 0, 0.14, 4400, 0.05}},
    {'k', {350, 1900, 2500, 0, 0.1, 0.14, 2600, 0.035}},
    {'g', {320, 1800, 2400, 0.3, 0, 0.04, 2400, 0.035}},
    {'b', {300, 900, 2300, 0.25, 0, 0.02, 1200, 0.035}},
};

struct Tone {
    Phoneme phoneme;
    double start, pitch;
};

std::vector<Tone> ScheduleTones(const Speaker& speaker, const std::vector<Syllable>& syllables, double& endSeconds) {
    std::vector<Tone> tones;
    endSeconds = 0.03;
    for (size_t i = 0; i < syllables.size(); ++i) {
        double fixedSoundSeconds = 0;
        int flexibleSoundCount = 0;
        for (const char letter : syllables[i].sounds) {
            const auto found = phonemes.find(letter);
            if (found == phonemes.end()) throw std::runtime_error(std::string("unknown sound ") + letter);
            fixedSoundSeconds += found->second.seconds, flexibleSoundCount += found->second.seconds == 0;
        }
        // The minimum of 0.05 seconds lets an overfull syllable run longer than requested. The
        // inner `std::max` avoids a division by zero when a syllable has no flexible sound.
        const double secondsPerFlexibleSound =
            std::max(0.05, (syllables[i].seconds - fixedSoundSeconds) / std::max(1, flexibleSoundCount));
        for (const char letter : syllables[i].sounds) {
            const Phoneme& phoneme = phonemes.at(letter);
            tones.push_back(
                {phoneme, endSeconds, speaker.pitch + speaker.pitchOffsets[i % speaker.pitchOffsets.size()]});
            endSeconds += phoneme.seconds > 0 ? phoneme.seconds : secondsPerFlexibleSound;
        }
    }
    return tones;
}

// A filter that resonates at one frequency.
struct Resonance {
    double gain = 1, feedback1 = 0, feedback2 = 0, output1 = 0, output2 = 0;
    void Tune(double hertz, double bandwidth) {
        const double decay = std::exp(-std::numbers::pi * bandwidth / sampleRate);
        // With this gain, a constant input settles at its own value. The earlier outputs are kept
        // when retuning, so the sound continues without a restart.
        feedback2 = -decay * decay, feedback1 = 2 * decay * std::cos(fullTurn * hertz / sampleRate),
        gain = 1 - feedback1 - feedback2;
    }
    double operator()(double in) {
        const double out = gain * in + feedback1 * output1 + feedback2 * output2;
        output2 = output1, output1 = out;
        return out;
    }
};

}

Sound Speak(const Speaker& speaker, const std::vector<Syllable>& syllables) {
    double endSeconds = 0;
    const std::vector<Tone> tones = ScheduleTones(speaker, syllables, endSeconds);
    Sound sound(endSeconds + 0.5);
    std::array<Resonance, 5> resonances;
    Filter hissFilter;
    std::minstd_rand random(7);
    std::normal_distribution<double> gaussian;

    // Starts with the first sound's formants but silent, so the voice fades in without a click or
    // a glide from other formants.
    Phoneme current = tones[0].phoneme;
    current.voice = current.breath = current.hiss = 0;
    double pitch = tones[0].pitch - 1.5, phase = 0, drift = 0, toneStart = 0;
    size_t nextTone = 0;
    constexpr int stride = 32;  // samples between parameter updates
    constexpr double updateSeconds = double(stride) / sampleRate;
    // Moves a value towards its target, covering about 63% of the distance in `seconds`. Abrupt
    // changes of volume would click.
    const auto approach = [](double& value, double target, double seconds) {
        value += (target - value) * (1 - std::exp(-updateSeconds / seconds));
    };
    for (size_t begin = 0; begin < sound.Size(); begin += stride) {
        const double time = double(begin) / sampleRate;
        while (nextTone < tones.size() && tones[nextTone].start <= time) {
            // Neighbouring sounds at the same pitch count as one note, so the consonants within a
            // syllable don't restart the vibrato's delay.
            if (nextTone == 0 || tones[nextTone].pitch != tones[nextTone - 1].pitch) toneStart = time;
            ++nextTone;
        }
        // Before the first tone starts, its formants and pitch are already used, while `nextTone`
        // being 0 keeps the volumes at 0.
        const Tone& tone = tones[nextTone ? nextTone - 1 : 0];
        const bool isEnding = time > endSeconds - 0.05;
        approach(current.formant1, tone.phoneme.formant1, 0.018),
            approach(current.formant2, tone.phoneme.formant2, 0.022);
        approach(current.formant3, tone.phoneme.formant3, 0.022);
        approach(current.voice, nextTone && !isEnding ? tone.phoneme.voice : 0, isEnding ? 0.05 : 0.014);
        approach(current.breath,
                 nextTone && !isEnding ? tone.phoneme.breath + speaker.breathiness * tone.phoneme.voice * 0.35 : 0,
                 0.02);
        approach(current.hiss, nextTone && !isEnding ? tone.phoneme.hiss : 0, 0.006);
        approach(pitch, tone.pitch - (time > endSeconds - 0.12 ? 1.2 : 0), 0.03);
        approach(drift, gaussian(random) * 0.5, 0.06);
        // Vibrato starts late, so short notes have little or none.
        const double vibrato = std::clamp((time - toneStart - 0.16) * 5, 0., 1.);
        // Vibrato sets in 0.16 seconds after the note's start and reaches its full 0.28 semitones
        // at 0.36 seconds.
        const double hertz = PitchToHertz(pitch + 0.28 * vibrato * std::sin(fullTurn * 5.6 * time) + 0.3 * drift);

        // If the pitch is above the lowest resonance, raises that resonance, as singers do by opening the mouth
        // further.
        const double lowestFormant = std::max(current.formant1 * speaker.formantScale, hertz * 1.03);
        // At 600 Hz and a scale of 1, the first formant of `i` rises from 340 to 618 Hz, and the
        // second can't go below 868 Hz.
        resonances[0].Tune(lowestFormant, 90),
            resonances[1].Tune(std::max(current.formant2 * speaker.formantScale, lowestFormant + 250), 110);
        resonances[2].Tune(current.formant3 * speaker.formantScale, 170),
            resonances[3].Tune(3900 * speaker.formantScale, 280);
        resonances[4].Tune(4900 * speaker.formantScale, 380);
        // Sounds without hiss leave the filter as it is, so the previous hiss fades out in its own
        // frequency band.
        if (tone.phoneme.hiss > 0) hissFilter.Retune(Filter::BandPass(tone.phoneme.hissHertz, 1.2));

        // Limits the harmonics to 9000 Hz: a voice at 300 Hz gets 30.
        const int overtones = int(9000 / hertz);
        for (size_t i = begin; i < std::min(begin + stride, sound.Size()); ++i) {
            // Adding up the phase avoids jumps when `hertz` changes. Dropping whole turns doesn't
            // affect the harmonics, which use integer multiples.
            phase += hertz / sampleRate, phase -= std::floor(phase);
            double vocalSample = 0;
            for (int k = 1; k <= overtones; ++k) vocalSample += std::sin(fullTurn * k * phase) / std::pow(k, 0.78);
            const double noise = gaussian(random);
            double sample = current.voice * vocalSample * 0.5 +
                            current.breath * noise * (0.12 + 0.1 * std::max(0., std::sin(fullTurn * phase)));
            // The resonances work in series. Hiss is added after them because it has its own
            // band-pass filter.
            for (auto& resonance : resonances) sample = resonance(sample);
            sound.left[i] = float(sample + 0.6 * current.hiss * hissFilter(noise));
        }
    }
    sound.right = sound.left;
    return sound;
}

}
