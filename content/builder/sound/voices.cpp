/*
 * Synthesises notes without samples, as melodic patches, drums or a cheering crowd.
 * `RenderSynthesisedNotes` looks up the name in two tables and adds each note to one shared
 * `Sound`, so overlapping notes mix. A single generator with a fixed seed runs through all the
 * notes, which makes the output repeatable but also means that an added or removed random draw
 * changes the notes after it. Oscillators and filters carry state from sample to sample, so the
 * samples of a note must be computed in order.
 */
#include "voices.h"

#include "mix.h"

#include <algorithm>
#include <array>
#include <numbers>
#include <random>
#include <stdexcept>
#include <string>

namespace velmorine::content {

namespace {

using Random = std::minstd_rand;  // generates the same numbers on every machine, so that the files are reproducible
// Maps the generator's range to about -1 to 1.
double Noise(Random& random) { return double(random()) / (double(Random::max()) / 2) - 1; }

// The settings of a melodic voice. The table below overrides the defaults with designated
// initialisers, which must keep the order of these fields.
struct Patch {
    std::string_view name;
    // At most 8, the size of the arrays in `AddPatchNote`; 0 leaves only the square and sine
    // waves.
    int sawCount = 1;                                     // number of sawtooth oscillators
    double detune = 0;                                    // semitones between the centre and outermost oscillators
    double squareLevel = 0, subLevel = 0, sineLevel = 0;  // `subLevel`: a sine wave one octave lower
    double cutoff = 3, sweep = 0, sweepTime = 0.1;        // `cutoff`: octaves above the note; starts `sweep` higher
    double qFactor = 0.8;
    // Times are in seconds. `decay` and `release` are time constants, after which about 37% is
    // left, not total durations. `sustain` is the level that the decay approaches; at 0 the note
    // dies away even while it is held.
    double attack = 0.003, decay = 0.2, sustain = 1, release = 0.08;
    double vibrato = 0;  // in semitones, on long notes
    // Gain ahead of the `tanh` distortion, which is applied only above 1.
    double drive = 1;
};

constexpr std::array patches = {
    Patch{.name = "lead",
          .sawCount = 3,
          .detune = 0.07,
          .squareLevel = 0.5,
          .cutoff = 3.2,
          .sweep = 1.2,
          .sweepTime = 0.12,
          .attack = 0.006,
          .decay = 0.4,
          .sustain = 0.75,
          .release = 0.12,
          .vibrato = 0.16},
    Patch{.name = "saws",
          .sawCount = 7,
          .detune = 0.2,
          .subLevel = 0.15,
          .cutoff = 3.6,
          .sweep = 1.0,
          .sweepTime = 0.25,
          .attack = 0.005,
          .decay = 0.5,
          .sustain = 0.7,
          .release = 0.14},
    Patch{.name = "pad", .sawCount = 7, .detune = 0.16, .cutoff = 2.2, .attack = 0.35, .sustain = 0.9, .release = 0.7},
    Patch{.name = "pluck",
          .sawCount = 2,
          .detune = 0.06,
          .squareLevel = 0.6,
          .cutoff = 1.0,
          .sweep = 3.4,
          .sweepTime = 0.055,
          .qFactor = 1.2,
          .attack = 0.002,
          .decay = 0.16,
          .sustain = 0.12,
          .release = 0.22},
    Patch{.name = "glass",
          .sawCount = 0,
          .subLevel = 0.0,
          .sineLevel = 1,
          .cutoff = 6,
          .attack = 0.002,
          .decay = 0.35,
          .sustain = 0.0,
          .release = 0.4},
    Patch{.name = "drop",
          .sawCount = 0,
          .sineLevel = 1,
          .cutoff = 6,
          .attack = 0.0015,
          .decay = 0.045,
          .sustain = 0,
          .release = 0.03},
    Patch{.name = "bass",
          .sawCount = 2,
          .detune = 0.04,
          .squareLevel = 0.7,
          .sineLevel = 0.9,
          .cutoff = 2.0,
          .sweep = 2.0,
          .sweepTime = 0.07,
          .qFactor = 1.0,
          .attack = 0.003,
          .decay = 0.25,
          .sustain = 0.8,
          .release = 0.04,
          .drive = 1.6},
    Patch{.name = "sub",
          .sawCount = 0,
          .sineLevel = 1,
          .cutoff = 3,
          .attack = 0.008,
          .sustain = 1,
          .release = 0.06,
          .drive = 1.3},
};

// Wraps a phase that isn't negative into the range from 0 up to 1, so 1.25 becomes 0.25.
double Fraction(double phase) { return phase - double(int(phase)); }

// A sawtooth wave with PolyBLEP smoothing, which reduces aliasing.
double SawtoothSample(double phase, double phaseStep) {
    double value = 2 * phase - 1;
    if (phase < phaseStep) {
        // Just after the wrap, `distance` runs from 0 to 1 and the correction lifts the value from
        // -1 to 0 at the jump, then dies out. With a step of 0.01, a phase of 0.005 gives -0.99 +
        // 0.25 = -0.74.
        const double distance = phase / phaseStep;
        value -= distance + distance - distance * distance - 1;
    } else if (phase > 1 - phaseStep) {
        // Just before the wrap, `distance` runs from -1 to 0 and pulls the value down from 1
        // towards 0, so both sides meet in the middle of the jump.
        const double distance = (phase - 1) / phaseStep;
        value -= distance * distance + distance + distance + 1;
    }
    return value;
}

// Adds one note to `sound`, cutting it off at the end. Saws are spread across the stereo field,
// while the square and sine waves stay in the centre. Both channels are then filtered, distorted
// and scaled by the envelope. The note must not start before 0, because its start becomes an
// unsigned index.
void AddPatchNote(const Patch& patch, const Note& note, Random& random, Sound& sound) {
    const double hertz = PitchToHertz(note.pitch), length = note.end - note.start;
    // The tail of five release times lets the note fade to e^-5, below 1% of its level, before it
    // is cut.
    const size_t firstSample = size_t(note.start * sampleRate),
                 sampleCount = size_t((length + 5 * patch.release) * sampleRate);
    // At least 1, so that a patch without saws doesn't divide by zero in `oscillatorGain`.
    const int oscillators = std::max(1, patch.sawCount);
    std::array<double, 8> phase, pitchFactor, panLeft, panRight;
    for (int oscillator = 0; oscillator < oscillators; oscillator++) {
        // Spreads the oscillators evenly from -1 to 1: three of them are at -1, 0 and 1.
        const double position = oscillators > 1 ? 2.0 * oscillator / (oscillators - 1) - 1 : 0;
        // Random phases keep the saws from starting in step, which would make a sharp peak.
        phase[size_t(oscillator)] = (Noise(random) + 1) / 2;
        pitchFactor[size_t(oscillator)] = std::pow(2, position * patch.detune / 12);
        const double pan = (oscillator % 2 ? -0.8 : 0.8) * std::abs(position);
        // The squares of both gains add up to 1, so the power doesn't depend on the pan: 0 gives
        // 0.71 on each side, 0.8 gives 0.32 and 0.95.
        panLeft[size_t(oscillator)] = std::sqrt((1 - pan) / 2), panRight[size_t(oscillator)] = std::sqrt((1 + pan) / 2);
    }
    double subPhase = 0, vibratoPhase = 0, decayLevel = 1, releaseLevel = 1;
    // Factors per sample, whose product over `decay` or `release` seconds is 1/e.
    const double decay = std::exp(-1 / (patch.decay * sampleRate)),
                 release = std::exp(-1 / (patch.release * sampleRate));
    // One for each channel, as a filter remembers its previous samples.
    Filter filters[2];
    // The quietest notes keep a quarter of the gain. Saws with unrelated phases add up in power
    // rather than amplitude, hence the square root: seven get about 0.11 each.
    const double velocityGain = 0.25 + 0.75 * note.velocity, oscillatorGain = 0.3 / std::sqrt(oscillators);
    for (size_t i = 0; i < sampleCount && firstSample + i < sound.Size(); i++) {
        const double time = double(i) / sampleRate;
        // New coefficients every 32 samples, about 0.7 ms, save time. `Retune` keeps the filter's
        // memory, which avoids clicks, and the pass at `i` = 0 tunes the filters before their
        // first use.
        if (i % 32 == 0) {
            // Louder notes are brighter. For "lead" at 440 Hz and velocity 0.7, the cutoff starts
            // 4.4 octaves up, near 9300 Hz, and settles at 3.2 octaves, near 4040 Hz.
            const double octaves =
                patch.cutoff + patch.sweep * std::exp(-time / patch.sweepTime) + 1.2 * (note.velocity - 0.7);
            // The upper limit stays below half the sample rate, 22050 Hz, which a digital filter
            // can't exceed.
            const double cutoffHertz = std::clamp(hertz * std::exp2(octaves), 60.0, 17000.0);
            for (auto& filter : filters) filter.Retune(Filter::LowPass(cutoffHertz, patch.qFactor));
        }
        double envelope = time < patch.attack ? time / patch.attack : patch.sustain;
        // `decayLevel` is still 1 when the attack ends, so the envelope continues from full level:
        // for "lead", 0.75 + 0.25 = 1.
        if (time >= patch.attack) envelope += (1 - patch.sustain) * decayLevel, decayLevel *= decay;
        // Multiplying makes the release start from whatever level the envelope has, even if the
        // note ends during its attack or decay.
        if (time > length) envelope *= releaseLevel, releaseLevel *= release;
        vibratoPhase += 5.5 / sampleRate;
        constexpr double vibratoDelay = 0.3;  // seconds from the start of the note
        double semitones = 0;
        if (patch.vibrato > 0 && time > vibratoDelay) {
            // Vibrato reaches its full depth a third of a second after the delay, about 0.63 s
            // into the note.
            const double fadeIn = std::min((time - vibratoDelay) * 3, 1.0);
            semitones = patch.vibrato * fadeIn * std::sin(2 * std::numbers::pi * vibratoPhase);
        }
        const double phaseStep = hertz / sampleRate * (semitones == 0 ? 1 : std::exp2(semitones / 12));

        double left = 0, right = 0, centre = 0;
        for (int oscillator = 0; oscillator < patch.sawCount; oscillator++) {
            const size_t index = size_t(oscillator);
            phase[index] = Fraction(phase[index] + phaseStep * pitchFactor[index]);
            const double sawtooth = SawtoothSample(phase[index], phaseStep * pitchFactor[index]);
            left += panLeft[index] * sawtooth, right += panRight[index] * sawtooth;
        }
        subPhase = Fraction(subPhase + phaseStep / 2);
        // Doubling the phase of the lower octave, rather than counting separately, keeps both sine
        // waves locked together.
        const double notePhase = Fraction(subPhase * 2);
        if (patch.squareLevel > 0) {
            // Subtracting a saw half a cycle away leaves a square wave: at phase 0.25 it is -0.5 -
            // 0.5 = -1, at 0.75 it is 1. The smoothing of both saws carries over to its edges.
            const double oppositePhase = notePhase < 0.5 ? notePhase + 0.5 : notePhase - 0.5;
            centre += patch.squareLevel *
                      (SawtoothSample(notePhase, phaseStep) - SawtoothSample(oppositePhase, phaseStep)) * 0.7;
        }
        if (patch.subLevel > 0) centre += patch.subLevel * std::sin(2 * std::numbers::pi * subPhase);
        if (patch.sineLevel > 0) centre += patch.sineLevel * std::sin(2 * std::numbers::pi * notePhase);
        // Applied after the distortion, so the amount of distortion doesn't change as the note
        // fades.
        const double gain = envelope * velocityGain * oscillatorGain;
        left = filters[0](left + centre) * patch.drive, right = filters[1](right + centre) * patch.drive;
        if (patch.drive > 1) left = std::tanh(left), right = std::tanh(right);
        sound.left[firstSample + i] += float(gain * left), sound.right[firstSample + i] += float(gain * right);
    }
}

// The state of a drum sound, `time` seconds after the stroke.
struct Stroke {
    double time, length;
    // The generator shared by all notes, not a copy, so each stroke gets different noise.
    Random& random;
    double phase = 0;
    // A default filter passes its input through unchanged.
    std::array<Filter, 4> filters{};
    // Adding up the phase allows a different frequency on each call without a jump in the wave. It
    // advances by one sample per call, so call it once per sample.
    double NextSineSample(double hertz) {
        phase += hertz / sampleRate;
        return std::sin(2 * std::numbers::pi * phase);
    }
    double Fade(double seconds) const { return std::exp(-time / seconds); }
};

// One row of the drum table. `prepare` runs once per stroke to set up the filters, then `sample`
// runs once per output sample. The lambdas capture nothing, so they convert to plain function
// pointers, and what a drum must remember lives in `Stroke`.
struct Drum {
    std::string_view name;
    double seconds;  // length of the sound; 0 if it lasts as long as the note
    void (*prepare)(Stroke&);
    double (*sample)(Stroke&);
};

constexpr std::array drums = {
    Drum{"kick", 0.45, [](Stroke&) {},
         [](Stroke& stroke) {
             // The pitch drops from 1096 Hz at the stroke to 46 Hz, first very fast for the click,
             // then more slowly for the thump.
             const double body =
                 std::tanh(1.8 * stroke.NextSineSample(46 + 150 * stroke.Fade(0.028) + 900 * stroke.Fade(0.0025)));
             // Rises within 0.5 ms, holds until 60 ms and then decays.
             return body * std::min(1.0, stroke.time * 2000) *
                    (stroke.time < 0.06 ? 1 : std::exp(-(stroke.time - 0.06) / 0.085));
         }},
    Drum{"clap", 0.4,
         [](Stroke& stroke) { stroke.filters = {Filter::BandPass(1250, 0.9), Filter::HighPass(600), {}, {}}; },
         [](Stroke& stroke) {
             double level = 0.7 * stroke.Fade(0.07);
             // Three short bursts 11 ms apart, on top of a longer tail, sound like several hands.
             for (double burst : {0.0, 0.011, 0.022})
                 if (stroke.time >= burst) level += std::exp(-(stroke.time - burst) / 0.005);
             return 1.3 * level * stroke.filters[1](stroke.filters[0](Noise(stroke.random)));
         }},
    Drum{"snare", 0.4,
         [](Stroke& stroke) { stroke.filters = {Filter::HighPass(1400), Filter::Bell(4500, 0.8, 5), {}, {}}; },
         [](Stroke& stroke) {
             // The tone falls from 312 Hz to 182 Hz under the noise.
             const double body = stroke.NextSineSample(182 + 130 * stroke.Fade(0.012)) * stroke.Fade(0.07);
             return 0.7 * body + 0.45 * stroke.filters[1](stroke.filters[0](Noise(stroke.random))) * stroke.Fade(0.1);
         }},
    Drum{"hat", 0.12, [](Stroke& stroke) { stroke.filters = {Filter::HighPass(7500), Filter::HighPass(7500), {}, {}}; },
         [](Stroke& stroke) {
             return 0.6 * stroke.filters[1](stroke.filters[0](Noise(stroke.random))) * stroke.Fade(0.022);
         }},
    Drum{"openhat", 0.5,
         [](Stroke& stroke) { stroke.filters = {Filter::HighPass(6500), Filter::HighPass(6500), {}, {}}; },
         [](Stroke& stroke) {
             return 0.5 * stroke.filters[1](stroke.filters[0](Noise(stroke.random))) * stroke.Fade(0.11);
         }},
    Drum{"shaker", 0.12,
         [](Stroke& stroke) { stroke.filters = {Filter::BandPass(6500, 0.8), Filter::HighPass(3000), {}, {}}; },
         [](Stroke& stroke) {
             // Swells for 18 ms instead of starting abruptly, then fades.
             const double level = std::min(1.0, stroke.time / 0.018) *
                                  (stroke.time < 0.018 ? 1 : std::exp(-(stroke.time - 0.018) / 0.025));
             return 0.8 * level * stroke.filters[1](stroke.filters[0](Noise(stroke.random)));
         }},
    Drum{"boom", 2.2, [](Stroke& stroke) { stroke.filters = {Filter::LowPass(900), {}, {}, {}}; },
         [](Stroke& stroke) {
             const double low = stroke.NextSineSample(38 + 60 * stroke.Fade(0.09)) * stroke.Fade(0.5);
             return 0.8 * std::tanh(1.5 * low) + 0.5 * stroke.filters[0](Noise(stroke.random)) * stroke.Fade(0.25);
         }},
    Drum{"rise", 0, [](Stroke&) {},  // noise whose pitch rises during the note
         [](Stroke& stroke) {
             const double progress = std::min(1.0, stroke.time / stroke.length);
             // The band moves from 300 Hz up 4.8 octaves to about 8360 Hz. It is retuned for each
             // sample, so `prepare` has nothing to do.
             stroke.filters[0].Retune(Filter::BandPass(300 * std::exp2(4.8 * progress), 1.6));
             return stroke.time < stroke.length ? 1.2 * progress * progress * stroke.filters[0](Noise(stroke.random))
                                                : 0.0;
         }},
    Drum{"fall", 0, [](Stroke&) {},
         [](Stroke& stroke) {
             const double progress = std::min(1.0, stroke.time / stroke.length);
             // The reverse of "rise": the band sinks 4.5 octaves from 9000 Hz to about 400 Hz
             // while the noise gets quieter.
             stroke.filters[0].Retune(Filter::BandPass(9000 * std::exp2(-4.5 * progress), 1.2));
             return stroke.time < stroke.length
                        ? 1.0 * (1 - progress) * (1 - progress) * stroke.filters[0](Noise(stroke.random))
                        : 0.0;
         }},
};

// A cheering crowd: many voices, each with its own pitch and timing.
void AddCheer(const Note& note, Random& random, Sound& sound) {
    const double length = std::max(0.3, note.end - note.start);
    for (int person = 0; person < 70; person++) {
        // Voices begin within the first quarter of the note and last 0.4 to 1 times its length, so
        // a 4 s cheer has entries up to 1 s, and some voices may outlast the note.
        const double startSeconds = note.start + 0.25 * length * (Noise(random) + 1) / 2,
                     seconds = length * (0.7 + 0.3 * Noise(random));
        // Base pitches lie between about 177 and 616 Hz, and each voice bends upwards by a factor
        // of up to 1.5.
        const double hertz = 330 * std::exp2(0.9 * Noise(random)), pitchBend = 1 + 0.25 * (Noise(random) + 1),
                     pan = 0.9 * Noise(random);
        const double formantScale = 1 + 0.2 * Noise(random), volume = 0.05 * note.velocity * (1 + 0.5 * Noise(random));
        // Two resonances shape the saw into a vowel, and a third colours the breath noise. One
        // common scale shifts all three, like a larger or smaller mouth.
        Filter vowels[2] = {Filter::BandPass(780 * formantScale, 5), Filter::BandPass(1250 * formantScale, 6)},
               breath = Filter::BandPass(2600 * formantScale, 2);
        double phase = 0, drift = 0;
        for (size_t i = 0; i < size_t(seconds * sampleRate); i++) {
            const size_t sampleIndex = size_t(startSeconds * sampleRate) + i;
            if (sampleIndex >= sound.Size()) break;
            const double progress = double(i) / (seconds * sampleRate);
            // Smoothed noise, following its input over about 500 samples, makes the pitch waver
            // slightly.
            drift += 0.002 * (Noise(random) - drift);
            // The bend peaks at 31% of the voice, is back at the base pitch at 62.5% and stays
            // there.
            const double bendProgress = std::sin(std::numbers::pi * std::min(1.0, 1.6 * progress));
            const double phaseStep = hertz * (1 + (pitchBend - 1) * bendProgress) * (1 + drift) / sampleRate;
            phase = Fraction(phase + phaseStep);
            const double voice = SawtoothSample(phase, phaseStep);
            // Fades in over the first eighth and falls to zero at the end, so the voice stops
            // without a click.
            const double level = volume * std::min(1.0, progress * 8) * (1 - progress) * 2;
            const double sample = level * (vowels[0](voice) + 0.7 * vowels[1](voice) + 0.25 * breath(Noise(random)));
            sound.left[sampleIndex] += float(sample * (1 - pan)), sound.right[sampleIndex] += float(sample * (1 + pan));
        }
    }
}

// Works for both tables, as their items have a `name`. Returns a pointer into the table, or null
// if the name is absent.
template <class List> const auto* FindByName(const List& list, std::string_view name) {
    const auto found = std::ranges::find_if(list, [&](auto& item) { return item.name == name; });
    return found == list.end() ? nullptr : &*found;
}

}

Sound RenderSynthesisedNotes(std::string_view name, const std::vector<Note>& notes, double seconds) {
    Sound sound(seconds);
    Random random(1);
    const Patch* patch = FindByName(patches, name);
    const Drum* drum = FindByName(drums, name);
    // The crowd is in neither table, so it has to be handled before the check for unknown names.
    if (name == "cheer") {
        for (auto& note : notes) AddCheer(note, random, sound);
        return sound;
    }
    if (!patch && !drum) throw std::runtime_error("unknown sound " + std::string(name));
    for (auto& note : notes) {
        if (patch) {
            AddPatchNote(*patch, note, random, sound);
            continue;
        }
        // A new stroke for each note clears the phase and filters. The minimum length keeps "rise"
        // and "fall" from dividing by zero.
        Stroke stroke{.time = 0, .length = std::max(0.01, note.end - note.start), .random = random};
        drum->prepare(stroke);
        const size_t firstSample = size_t(note.start * sampleRate);
        // Drums with a fixed length ignore the end of the note: a "kick" lasts 0.45 s even if the
        // note is shorter.
        const size_t sampleCount = size_t((drum->seconds > 0 ? drum->seconds : stroke.length) * sampleRate);
        // Squaring widens the contrast between soft and loud strokes: velocity 0.5 gives 0.125, a
        // quarter of the 0.5 at full velocity.
        const double volume = 0.5 * note.velocity * note.velocity;
        for (size_t i = 0; i < sampleCount && firstSample + i < sound.Size(); i++) {
            stroke.time = double(i) / sampleRate;
            // The last 200 samples, about 4.5 ms, fade out so that a drum still sounding doesn't
            // end with a click.
            const float sample = float(volume * drum->sample(stroke) * std::min(1.0, double(sampleCount - i) / 200));
            sound.left[firstSample + i] += sample, sound.right[firstSample + i] += sample;
        }
    }
    return sound;
}

}
