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

constexpr double turn = 2 * std::numbers::pi;

// How a sound is spoken: the resonances of the mouth, the volume of the vocal cords and the breath, and the hiss at the
// teeth.
struct Shape {
    double first, second, third;  // hertz
    double voice = 1, air = 0, hiss = 0, hissHertz = 6000;
    double seconds = 0;  // 0: fills the rest of the syllable
};

const std::map<char, Shape> shapes = {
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
    Shape shape;
    double start, pitch;
};

std::vector<Tone> PlanTones(const Speaker& speaker, const std::vector<Syllable>& words, double& end) {
    std::vector<Tone> steps;
    end = 0.03;
    for (size_t i = 0; i < words.size(); ++i) {
        double told = 0;
        int open = 0;
        for (const char letter : words[i].sounds) {
            const auto found = shapes.find(letter);
            if (found == shapes.end()) throw std::runtime_error(std::string("unknown sound ") + letter);
            told += found->second.seconds, open += found->second.seconds == 0;
        }
        const double rest = std::max(0.05, (words[i].seconds - told) / std::max(1, open));
        for (const char letter : words[i].sounds) {
            const Shape& shape = shapes.at(letter);
            steps.push_back({shape, end, speaker.pitch + speaker.tune[i % speaker.tune.size()]});
            end += shape.seconds > 0 ? shape.seconds : rest;
        }
    }
    return steps;
}

// A filter that resonates at one frequency.
struct Resonance {
    double gain = 1, near = 0, far = 0, last = 0, before = 0;
    void Tune(double hertz, double width) {
        const double shrink = std::exp(-std::numbers::pi * width / rate);
        far = -shrink * shrink, near = 2 * shrink * std::cos(turn * hertz / rate), gain = 1 - near - far;
    }
    double operator()(double in) {
        const double out = gain * in + near * last + far * before;
        before = last, last = out;
        return out;
    }
};

}

Sound Speak(const Speaker& speaker, const std::vector<Syllable>& words) {
    double end = 0;
    const std::vector<Tone> steps = PlanTones(speaker, words, end);
    Sound sound(end + 0.5);
    std::array<Resonance, 5> mouth;
    Filter teeth;
    std::minstd_rand random(7);
    std::normal_distribution<double> chance;

    Shape now = steps[0].shape;
    now.voice = now.air = now.hiss = 0;
    double pitch = steps[0].pitch - 1.5, phase = 0, wander = 0, since = 0;
    size_t next = 0;
    constexpr int stride = 32;  // samples between updates of everything but the waveform
    constexpr double tick = double(stride) / rate;
    const auto follow = [](double& value, double target, double seconds) {
        value += (target - value) * (1 - std::exp(-tick / seconds));
    };
    for (size_t at = 0; at < sound.Size(); at += stride) {
        const double time = double(at) / rate;
        while (next < steps.size() && steps[next].start <= time) {
            if (next == 0 || steps[next].pitch != steps[next - 1].pitch) since = time;
            ++next;
        }
        const Tone& step = steps[next ? next - 1 : 0];
        const bool isOver = time > end - 0.05;
        follow(now.first, step.shape.first, 0.018), follow(now.second, step.shape.second, 0.022);
        follow(now.third, step.shape.third, 0.022);
        follow(now.voice, next && !isOver ? step.shape.voice : 0, isOver ? 0.05 : 0.014);
        follow(now.air, next && !isOver ? step.shape.air + speaker.breath * step.shape.voice * 0.35 : 0, 0.02);
        follow(now.hiss, next && !isOver ? step.shape.hiss : 0, 0.006);
        follow(pitch, step.pitch - (time > end - 0.12 ? 1.2 : 0), 0.03);
        follow(wander, chance(random) * 0.5, 0.06);
        const double long_ = std::clamp((time - since - 0.16) * 5, 0., 1.);  // vibrato on long notes
        const double hertz = ToHertz(pitch + 0.28 * long_ * std::sin(turn * 5.6 * time) + 0.3 * wander);

        // If the pitch is above the lowest resonance, the mouth opens further, as singers do.
        const double first = std::max(now.first * speaker.throat, hertz * 1.03);
        mouth[0].Tune(first, 90), mouth[1].Tune(std::max(now.second * speaker.throat, first + 250), 110);
        mouth[2].Tune(now.third * speaker.throat, 170), mouth[3].Tune(3900 * speaker.throat, 280);
        mouth[4].Tune(4900 * speaker.throat, 380);
        if (step.shape.hiss > 0) teeth.Retune(Filter::BandPass(step.shape.hissHertz, 1.2));

        const int overtones = int(9000 / hertz);
        for (size_t i = at; i < std::min(at + stride, sound.Size()); ++i) {
            phase += hertz / rate, phase -= std::floor(phase);
            double cords = 0;
            for (int k = 1; k <= overtones; ++k) cords += std::sin(turn * k * phase) / std::pow(k, 0.78);
            const double noise = chance(random);
            double out =
                now.voice * cords * 0.5 + now.air * noise * (0.12 + 0.1 * std::max(0., std::sin(turn * phase)));
            for (auto& resonance : mouth) out = resonance(out);
            sound.left[i] = float(out + 0.6 * now.hiss * teeth(noise));
        }
    }
    sound.right = sound.left;
    return sound;
}

}
