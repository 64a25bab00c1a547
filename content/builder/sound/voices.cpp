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

using Random = std::minstd_rand;  // the same numbers on every machine, which makes the files reproducible
double Noise(Random& random) { return double(random()) / (double(Random::max()) / 2) - 1; }

struct Patch {
    std::string_view name;
    int saws = 1;       // number of sawtooth oscillators, slightly detuned
    double spread = 0;  // detuning of the outermost ones, in semitones
    double square = 0;  // level of a square wave
    double below = 0;   // level of a sine wave one octave lower; `pure`: at the note itself
    double pure = 0;
    double cutoff = 3, sweep = 0, sweepTime = 0.1;  // octaves above the note; `sweep` is added at the start
    double sharpness = 0.8;
    double attack = 0.003, decay = 0.2, sustain = 1, release = 0.08;
    double vibrato = 0;  // in semitones, after 0.3 s
    double drive = 1;
};

constexpr std::array patches = {
    Patch{.name = "lead",
          .saws = 3,
          .spread = 0.07,
          .square = 0.5,
          .cutoff = 3.2,
          .sweep = 1.2,
          .sweepTime = 0.12,
          .attack = 0.006,
          .decay = 0.4,
          .sustain = 0.75,
          .release = 0.12,
          .vibrato = 0.16},
    Patch{.name = "saws",
          .saws = 7,
          .spread = 0.2,
          .below = 0.15,
          .cutoff = 3.6,
          .sweep = 1.0,
          .sweepTime = 0.25,
          .attack = 0.005,
          .decay = 0.5,
          .sustain = 0.7,
          .release = 0.14},
    Patch{.name = "pad", .saws = 7, .spread = 0.16, .cutoff = 2.2, .attack = 0.35, .sustain = 0.9, .release = 0.7},
    Patch{.name = "pluck",
          .saws = 2,
          .spread = 0.06,
          .square = 0.6,
          .cutoff = 1.0,
          .sweep = 3.4,
          .sweepTime = 0.055,
          .sharpness = 1.2,
          .attack = 0.002,
          .decay = 0.16,
          .sustain = 0.12,
          .release = 0.22},
    Patch{.name = "glass",
          .saws = 0,
          .below = 0.0,
          .pure = 1,
          .cutoff = 6,
          .attack = 0.002,
          .decay = 0.35,
          .sustain = 0.0,
          .release = 0.4},
    Patch{.name = "drop",
          .saws = 0,
          .pure = 1,
          .cutoff = 6,
          .attack = 0.0015,
          .decay = 0.045,
          .sustain = 0,
          .release = 0.03},
    Patch{.name = "bass",
          .saws = 2,
          .spread = 0.04,
          .square = 0.7,
          .pure = 0.9,
          .cutoff = 2.0,
          .sweep = 2.0,
          .sweepTime = 0.07,
          .sharpness = 1.0,
          .attack = 0.003,
          .decay = 0.25,
          .sustain = 0.8,
          .release = 0.04,
          .drive = 1.6},
    Patch{
        .name = "sub", .saws = 0, .pure = 1, .cutoff = 3, .attack = 0.008, .sustain = 1, .release = 0.06, .drive = 1.3},
};

double OfTurn(double phase) { return phase - double(int(phase)); }  // fractional part

// A sawtooth wave, smoothed at the jump to avoid harsh aliasing.
double Saw(double phase, double step) {
    double value = 2 * phase - 1;
    if (phase < step) {
        const double x = phase / step;
        value -= x + x - x * x - 1;
    } else if (phase > 1 - step) {
        const double x = (phase - 1) / step;
        value -= x * x + x + x + 1;
    }
    return value;
}

void Play(const Patch& patch, const Note& note, Random& random, Sound& out) {
    const double hertz = ToHertz(note.pitch), length = note.end - note.start;
    const size_t begin = size_t(note.start * rate), count = size_t((length + 5 * patch.release) * rate);
    const int voices = std::max(1, patch.saws);
    std::array<double, 8> phase, step, panLeft, panRight;
    for (int v = 0; v < voices; v++) {
        const double side = voices > 1 ? 2.0 * v / (voices - 1) - 1 : 0;
        phase[size_t(v)] = (Noise(random) + 1) / 2;
        step[size_t(v)] = std::pow(2, side * patch.spread / 12);
        const double wide = (v % 2 ? -0.8 : 0.8) * std::abs(side);
        panLeft[size_t(v)] = std::sqrt((1 - wide) / 2), panRight[size_t(v)] = std::sqrt((1 + wide) / 2);
    }
    double base = 0, turn = 0, struck = 1, freed = 1;  // `struck` and `freed`: remaining level of decay and release
    const double decay = std::exp(-1 / (patch.decay * rate)), release = std::exp(-1 / (patch.release * rate));
    Filter filters[2];
    const double loud = 0.25 + 0.75 * note.velocity, scale = 0.3 / std::sqrt(voices);
    for (size_t i = 0; i < count && begin + i < out.Size(); i++) {
        const double t = double(i) / rate;
        if (i % 32 == 0) {
            const double octaves =
                patch.cutoff + patch.sweep * std::exp(-t / patch.sweepTime) + 1.2 * (note.velocity - 0.7);
            const Filter now = Filter::LowPass(std::clamp(hertz * std::exp2(octaves), 60.0, 17000.0), patch.sharpness);
            for (auto& filter : filters) filter.Retune(now);
        }
        double level = t < patch.attack ? t / patch.attack : patch.sustain;
        if (t >= patch.attack) level += (1 - patch.sustain) * struck, struck *= decay;
        if (t > length) level *= freed, freed *= release;
        turn += 5.5 / rate;
        double tremble = 0;
        if (patch.vibrato > 0 && t > 0.3)
            tremble = patch.vibrato * std::min((t - 0.3) * 3, 1.0) * std::sin(2 * std::numbers::pi * turn);
        const double now = hertz / rate * (tremble == 0 ? 1 : std::exp2(tremble / 12));

        double left = 0, right = 0, middle = 0;
        for (int v = 0; v < patch.saws; v++) {
            const size_t k = size_t(v);
            phase[k] = OfTurn(phase[k] + now * step[k]);
            const double saw = Saw(phase[k], now * step[k]);
            left += panLeft[k] * saw, right += panRight[k] * saw;
        }
        base = OfTurn(base + now / 2);
        const double note01 = OfTurn(base * 2);
        if (patch.square > 0) {
            const double other = note01 < 0.5 ? note01 + 0.5 : note01 - 0.5;
            middle += patch.square * (Saw(note01, now) - Saw(other, now)) * 0.7;
        }
        if (patch.below > 0) middle += patch.below * std::sin(2 * std::numbers::pi * base);
        if (patch.pure > 0) middle += patch.pure * std::sin(2 * std::numbers::pi * note01);
        const double gain = level * loud * scale;
        left = filters[0](left + middle) * patch.drive, right = filters[1](right + middle) * patch.drive;
        if (patch.drive > 1) left = std::tanh(left), right = std::tanh(right);
        out.left[begin + i] += float(gain * left), out.right[begin + i] += float(gain * right);
    }
}

// A drum of a drum machine, `t` seconds after the stroke.
struct Stroke {
    double t, length;
    Random& random;
    double phase = 0;
    std::array<Filter, 4> filters{};
    double Sine(double hertz) {
        phase += hertz / rate;
        return std::sin(2 * std::numbers::pi * phase);
    }
    double Fade(double time) const { return std::exp(-t / time); }
};

struct Drum {
    std::string_view name;
    double lasts;  // seconds; 0: as long as the note
    void (*prepare)(Stroke&);
    double (*sample)(Stroke&);
};

constexpr std::array drums = {
    Drum{"kick", 0.45, [](Stroke&) {},
         [](Stroke& s) {
             const double body = std::tanh(1.8 * s.Sine(46 + 150 * s.Fade(0.028) + 900 * s.Fade(0.0025)));
             return body * std::min(1.0, s.t * 2000) * (s.t < 0.06 ? 1 : std::exp(-(s.t - 0.06) / 0.085));
         }},
    Drum{"clap", 0.4, [](Stroke& s) { s.filters = {Filter::BandPass(1250, 0.9), Filter::HighPass(600), {}, {}}; },
         [](Stroke& s) {
             double level = 0.7 * s.Fade(0.07);
             for (double burst : {0.0, 0.011, 0.022})
                 if (s.t >= burst) level += std::exp(-(s.t - burst) / 0.005);
             return 1.3 * level * s.filters[1](s.filters[0](Noise(s.random)));
         }},
    Drum{"snare", 0.4, [](Stroke& s) { s.filters = {Filter::HighPass(1400), Filter::Bell(4500, 0.8, 5), {}, {}}; },
         [](Stroke& s) {
             const double body = s.Sine(182 + 130 * s.Fade(0.012)) * s.Fade(0.07);
             return 0.7 * body + 0.45 * s.filters[1](s.filters[0](Noise(s.random))) * s.Fade(0.1);
         }},
    Drum{"hat", 0.12, [](Stroke& s) { s.filters = {Filter::HighPass(7500), Filter::HighPass(7500), {}, {}}; },
         [](Stroke& s) { return 0.6 * s.filters[1](s.filters[0](Noise(s.random))) * s.Fade(0.022); }},
    Drum{"openhat", 0.5, [](Stroke& s) { s.filters = {Filter::HighPass(6500), Filter::HighPass(6500), {}, {}}; },
         [](Stroke& s) { return 0.5 * s.filters[1](s.filters[0](Noise(s.random))) * s.Fade(0.11); }},
    Drum{"shaker", 0.12, [](Stroke& s) { s.filters = {Filter::BandPass(6500, 0.8), Filter::HighPass(3000), {}, {}}; },
         [](Stroke& s) {
             const double level = std::min(1.0, s.t / 0.018) * (s.t < 0.018 ? 1 : std::exp(-(s.t - 0.018) / 0.025));
             return 0.8 * level * s.filters[1](s.filters[0](Noise(s.random)));
         }},
    Drum{"boom", 2.2, [](Stroke& s) { s.filters = {Filter::LowPass(900), {}, {}, {}}; },  // played after "rise"
         [](Stroke& s) {
             const double low = s.Sine(38 + 60 * s.Fade(0.09)) * s.Fade(0.5);
             return 0.8 * std::tanh(1.5 * low) + 0.5 * s.filters[0](Noise(s.random)) * s.Fade(0.25);
         }},
    Drum{"rise", 0, [](Stroke&) {},  // noise that rises during the note
         [](Stroke& s) {
             const double x = std::min(1.0, s.t / s.length);
             s.filters[0].Retune(Filter::BandPass(300 * std::exp2(4.8 * x), 1.6));
             return s.t < s.length ? 1.2 * x * x * s.filters[0](Noise(s.random)) : 0.0;
         }},
    Drum{"fall", 0, [](Stroke&) {},
         [](Stroke& s) {
             const double x = std::min(1.0, s.t / s.length);
             s.filters[0].Retune(Filter::BandPass(9000 * std::exp2(-4.5 * x), 1.2));
             return s.t < s.length ? 1.0 * (1 - x) * (1 - x) * s.filters[0](Noise(s.random)) : 0.0;
         }},
};

// A crowd that cheers during the note: many voices, each with its own pitch and timing.
void Cheer(const Note& note, Random& random, Sound& out) {
    const double length = std::max(0.3, note.end - note.start);
    for (int person = 0; person < 70; person++) {
        const double begin = note.start + 0.25 * length * (Noise(random) + 1) / 2,
                     lasts = length * (0.7 + 0.3 * Noise(random));
        const double pitch = 330 * std::exp2(0.9 * Noise(random)), bend = 1 + 0.25 * (Noise(random) + 1),
                     side = 0.9 * Noise(random);
        const double mouth = 1 + 0.2 * Noise(random), loud = 0.05 * note.velocity * (1 + 0.5 * Noise(random));
        Filter vowels[2] = {Filter::BandPass(780 * mouth, 5), Filter::BandPass(1250 * mouth, 6)},
               breath = Filter::BandPass(2600 * mouth, 2);
        double phase = 0, wander = 0;
        for (size_t i = 0; i < size_t(lasts * rate); i++) {
            const size_t at = size_t(begin * rate) + i;
            if (at >= out.Size()) break;
            const double x = double(i) / (lasts * rate);
            wander += 0.002 * (Noise(random) - wander);
            const double step =
                pitch * (1 + (bend - 1) * std::sin(std::numbers::pi * std::min(1.0, 1.6 * x))) * (1 + wander) / rate;
            phase = OfTurn(phase + step);
            const double voice = Saw(phase, step);
            const double level = loud * std::min(1.0, x * 8) * (1 - x) * 2;
            const double sample = level * (vowels[0](voice) + 0.7 * vowels[1](voice) + 0.25 * breath(Noise(random)));
            out.left[at] += float(sample * (1 - side)), out.right[at] += float(sample * (1 + side));
        }
    }
}

template <class List> const auto* Find(const List& list, std::string_view name) {
    const auto found = std::ranges::find_if(list, [&](auto& item) { return item.name == name; });
    return found == list.end() ? nullptr : &*found;
}

}

Sound PlayVoice(std::string_view name, const std::vector<Note>& notes, double seconds) {
    Sound sound(seconds);
    Random random(1);
    const Patch* patch = Find(patches, name);
    const Drum* drum = Find(drums, name);
    if (name == "cheer") {
        for (auto& note : notes) Cheer(note, random, sound);
        return sound;
    }
    if (!patch && !drum) throw std::runtime_error("unknown sound " + std::string(name));
    for (auto& note : notes) {
        if (patch) {
            Play(*patch, note, random, sound);
            continue;
        }
        Stroke stroke{.t = 0, .length = std::max(0.01, note.end - note.start), .random = random};
        drum->prepare(stroke);
        const size_t begin = size_t(note.start * rate);
        const size_t count = size_t((drum->lasts > 0 ? drum->lasts : stroke.length) * rate);
        const double loud = 0.5 * note.velocity * note.velocity;
        for (size_t i = 0; i < count && begin + i < sound.Size(); i++) {
            stroke.t = double(i) / rate;
            const float sample = float(loud * drum->sample(stroke) * std::min(1.0, double(count - i) / 200));
            sound.left[begin + i] += sample, sound.right[begin + i] += sample;
        }
    }
    return sound;
}

}
