#include "mix.h"

#include <algorithm>
#include <array>
#include <deque>
#include <numbers>

namespace velmorine::content {

void Sound::Add(const Sound& other, double gain, double pan, double at) {
    const float l = float(gain * std::min(1.0, 1 - pan)), r = float(gain * std::min(1.0, 1 + pan));
    const size_t begin = size_t(at * rate + 0.5);
    for (size_t i = 0; i < other.Size() && begin + i < Size(); i++)
        left[begin + i] += l * other.left[i], right[begin + i] += r * other.right[i];
}

void Sound::Scale(double gain) {
    for (auto* side : {&left, &right})
        for (float& sample : *side) sample *= float(gain);
}

Sound Sound::Cut(size_t begin, size_t end) const {
    Sound part;
    part.left.assign(left.data() + begin, left.data() + end);
    part.right.assign(right.data() + begin, right.data() + end);
    return part;
}

namespace {

struct Angle {
    double cos, alpha;
    Angle(double hertz, double sharpness) {
        const double w = 2 * std::numbers::pi * std::min(hertz, 0.49 * rate) / rate;
        cos = std::cos(w), alpha = std::sin(w) / (2 * sharpness);
    }
};

Filter Make(double b0, double b1, double b2, double a0, double a1, double a2) {
    return {.b0 = b0 / a0, .b1 = b1 / a0, .b2 = b2 / a0, .a1 = a1 / a0, .a2 = a2 / a0};
}

}

Filter Filter::LowPass(double hertz, double sharpness) {
    const auto [cos, alpha] = Angle(hertz, sharpness);
    return Make((1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
}
Filter Filter::HighPass(double hertz, double sharpness) {
    const auto [cos, alpha] = Angle(hertz, sharpness);
    return Make((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
}
Filter Filter::BandPass(double hertz, double sharpness) {
    const auto [cos, alpha] = Angle(hertz, sharpness);
    return Make(alpha, 0, -alpha, 1 + alpha, -2 * cos, 1 - alpha);
}
Filter Filter::Bell(double hertz, double sharpness, double decibels) {
    const auto [cos, alpha] = Angle(hertz, sharpness);
    const double a = std::pow(10, decibels / 40);
    return Make(1 + alpha * a, -2 * cos, 1 - alpha * a, 1 + alpha / a, -2 * cos, 1 - alpha / a);
}
Filter Filter::HighShelf(double hertz, double decibels) {
    const auto [cos, alpha] = Angle(hertz, 0.707);
    const double a = std::pow(10, decibels / 40), slope = 2 * std::sqrt(a) * alpha;
    return Make(a * ((a + 1) + (a - 1) * cos + slope), -2 * a * ((a - 1) + (a + 1) * cos),
                a * ((a + 1) + (a - 1) * cos - slope), (a + 1) - (a - 1) * cos + slope, 2 * ((a - 1) - (a + 1) * cos),
                (a + 1) - (a - 1) * cos - slope);
}

namespace {

// A filter for both channels at once.
using Pair = double __attribute__((vector_size(16)));
Pair At(const Sound& sound, size_t at) { return {sound.left[at], sound.right[at]}; }
struct Both {
    Filter filter;
    Pair z1{}, z2{};
    Pair operator()(Pair in) {
        const Pair out = filter.b0 * in + z1;
        z1 = filter.b1 * in - filter.a1 * out + z2;
        z2 = filter.b2 * in - filter.a2 * out;
        return out;
    }
};

}

// Calls `work` for each tenth of a second, except when it is silent and the previous one was, too: by then, filters
// have settled. This saves time, because most parts of a song are silent most of the time.
template <class Work> static void WhereItSounds(const Sound& sound, const Work& work) {
    constexpr size_t step = rate / 10;
    bool wasSilent = false;
    for (size_t begin = 0; begin < sound.Size(); begin += step) {
        const size_t end = std::min(sound.Size(), begin + step);
        bool isSilent = true;
        for (size_t i = begin; i < end && isSilent; i++) isSilent = sound.left[i] == 0 && sound.right[i] == 0;
        if (!isSilent || !wasSilent) work(begin, end);
        wasSilent = isSilent;
    }
}

void Apply(Sound& sound, std::span<const Filter> filters) {
    std::vector<Both> both;
    for (auto& filter : filters) both.push_back({filter});
    WhereItSounds(sound, [&](size_t begin, size_t end) {
        for (size_t i = begin; i < end; i++) {
            Pair sample = At(sound, i);
            for (auto& filter : both) sample = filter(sample);
            sound.left[i] = float(sample[0]), sound.right[i] = float(sample[1]);
        }
    });
}

double Peak(const Sound& sound) {
    float peak = 0;
    for (auto* side : {&sound.left, &sound.right})
        for (float sample : *side) peak = std::max(peak, std::abs(sample));
    return peak;
}

// Measures the power as broadcasters do: over periods of 0.4 s, ten times per second, and weighted like human hearing.
static std::vector<double> Powers(const Sound& sound) {
    constexpr size_t step = rate / 10;
    const size_t steps = std::max<size_t>(4, sound.Size() / step);
    Both shelf{Filter::HighShelf(1500, 4)}, pass{Filter::HighPass(38, 0.5)};
    std::vector<double> sums(steps), powers;
    WhereItSounds(sound, [&](size_t begin, size_t end) {
        for (size_t i = begin; i < std::min(end, steps * step); i++) {
            const Pair heard = pass(shelf(At(sound, i)));
            sums[i / step] += heard[0] * heard[0] + heard[1] * heard[1];
        }
    });
    for (size_t i = 0; i + 4 <= steps; i++)
        powers.push_back((sums[i] + sums[i + 1] + sums[i + 2] + sums[i + 3]) / (4 * step));
    return powers;
}

static double ToLoudness(double power) { return -0.691 + 10 * std::log10(std::max(power, 1e-10)); }

double Loudness(const Sound& sound) {
    const auto powers = Powers(sound);
    const auto mean = [&](double gate) {  // ignores pauses
        double sum = 0, count = 0;
        for (double power : powers)
            if (power > gate) sum += power, count++;
        return count > 0 ? sum / count : 0;
    };
    return ToLoudness(mean(0.1 * mean(1e-7)));
}

double LoudestMoment(const Sound& sound) { return ToLoudness(std::ranges::max(Powers(sound))); }

void Compress(Sound& sound, double threshold, double ratio, double attack, double release) {
    const double up = 1 - std::exp(-1 / (attack * rate)), down = 1 - std::exp(-1 / (release * rate));
    const double level = FromDecibels(threshold), power = 1 / ratio - 1;
    double hold = 0;
    for (size_t i = 0; i < sound.Size(); i++) {
        const double now = std::max(std::abs(sound.left[i]), std::abs(sound.right[i]));
        hold += (now > hold ? up : down) * (now - hold);
        if (hold <= level) continue;
        const float gain = float(std::pow(hold / level, power));
        sound.left[i] *= gain, sound.right[i] *= gain;
    }
}

void Duck(Sound& sound, const std::vector<double>& times, double decibels, double release) {
    const double low = FromDecibels(-decibels);
    for (size_t k = 0; k < times.size(); k++) {
        const size_t begin = size_t(std::max(0.0, times[k]) * rate);
        const size_t end = std::min(sound.Size(), k + 1 < times.size() ? size_t(times[k + 1] * rate) : sound.Size());
        for (size_t i = begin; i < end; i++) {
            const double x = double(i - begin) / rate;  // drops within 4 ms, then rises smoothly
            const double rise = std::clamp((x - 0.004) / release, 0.0, 1.0);
            const double gain = x < 0.004 ? 1 - (1 - low) * x / 0.004 : low + (1 - low) * rise * rise * (3 - 2 * rise);
            sound.left[i] *= float(gain), sound.right[i] *= float(gain);
            if (rise >= 1) break;
        }
    }
}

void Limit(Sound& sound, double decibels) {
    const double ceiling = FromDecibels(decibels);
    constexpr size_t ahead = rate / 250;
    const size_t size = sound.Size();
    // Finds the gain that each sample needs, extends every reduction over the window around it, releases it slowly, and
    // smooths the result.
    std::vector<double> gain(size + ahead, 1.0);
    std::deque<size_t> lowest;
    std::vector<double> need(size + ahead, 1.0);
    for (size_t i = 0; i < size; i++) {
        const double peak = std::max(std::abs(sound.left[i]), std::abs(sound.right[i]));
        if (peak > ceiling) need[i] = ceiling / peak;
    }
    double released = 1;
    for (size_t i = 0; i < size + ahead; i++) {
        while (!lowest.empty() && need[lowest.back()] >= need[i]) lowest.pop_back();
        lowest.push_back(i);
        if (lowest.front() + ahead < i) lowest.pop_front();
        released = std::min(need[lowest.front()], released + (1 - released) / (0.08 * rate));
        gain[i] = released;
    }
    double sum = double(ahead);
    for (size_t i = 0; i < size + ahead; i++) {
        sum += gain[i] - (i >= ahead ? gain[i - ahead] : 1.0);
        if (i < ahead) continue;
        const float now = float(std::min(1.0, sum / double(ahead)));
        sound.left[i - ahead] *= now, sound.right[i - ahead] *= now;
    }
}

// Reverb from eight delay lines that feed each other. Their lengths differ, which avoids ringing at a certain pitch.
Sound Room(const Sound& sound, double seconds, double brightness) {
    constexpr std::array<size_t, 8> lengths = {1427, 1637, 1871, 2053, 2311, 2539, 2791, 3067};
    constexpr std::array<size_t, 4> smears = {142, 107, 379, 277};
    constexpr size_t before = rate / 60;
    struct Line {
        std::vector<double> room;
        size_t at = 0;
        double& Now() { return room[at]; }
        void Step() { at = at + 1 == room.size() ? 0 : at + 1; }
    };
    std::array<Line, 8> lines;
    std::array<std::array<Line, 4>, 2> smear;
    std::array<double, 8> gains, soft{};
    for (size_t k = 0; k < 8; k++) {
        lines[k].room.resize(lengths[k]);
        gains[k] = std::pow(0.001, double(lengths[k]) / (seconds * rate));
    }
    for (size_t side = 0; side < 2; side++)
        for (size_t k = 0; k < 4; k++) smear[side][k].room.resize(smears[k] + 13 * side);
    const double dull = std::exp(-2 * std::numbers::pi * brightness / rate);

    Sound answer;
    answer.Resize(sound.Size());
    for (size_t i = before; i < sound.Size(); i++) {
        double in[2] = {sound.left[i - before], sound.right[i - before]};
        for (size_t side = 0; side < 2; side++)
            for (auto& line : smear[side]) {
                const double late = line.Now(), out = late - 0.65 * in[side];
                line.Now() = in[side] + 0.65 * out;
                line.Step();
                in[side] = out;
            }
        std::array<double, 8> out;
        double sum = 0;
        for (size_t k = 0; k < 8; k++) {
            soft[k] = lines[k].Now() + dull * (soft[k] - lines[k].Now());
            out[k] = soft[k] * gains[k];
            sum += out[k];
        }
        for (size_t k = 0; k < 8; k++) {
            lines[k].Now() = out[k] - sum / 4 + in[k % 2];
            lines[k].Step();
        }
        answer.left[i] = float(0.35 * (out[0] - out[2] + out[4] - out[6]));
        answer.right[i] = float(0.35 * (out[1] - out[3] + out[5] - out[7]));
    }
    return answer;
}

Sound Echo(const Sound& sound, double seconds, double feedback) {
    Sound answer;
    answer.Resize(sound.Size());
    Filter dull[2] = {Filter::LowPass(3500), Filter::LowPass(3500)},
           thin[2] = {Filter::HighPass(300), Filter::HighPass(300)};
    const size_t late = size_t(seconds * rate);
    for (size_t i = late; i < sound.Size(); i++) {  // alternates between left and right
        const double middle = 0.5 * (sound.left[i - late] + sound.right[i - late]);
        answer.left[i] = float(thin[0](dull[0](middle + feedback * answer.right[i - late])));
        answer.right[i] = float(thin[1](dull[1](feedback * answer.left[i - late])));
    }
    return answer;
}

void FadeOut(Sound& sound, double seconds) {
    const size_t count = std::min(sound.Size(), size_t(seconds * rate));
    for (size_t i = 0; i < count; i++) {
        const float fade = float(i) / float(count);
        sound.left[sound.Size() - 1 - i] *= fade, sound.right[sound.Size() - 1 - i] *= fade;
    }
}

static void Balance(Sound& sound) {
    // Octaves, and how strong each typically is in popular music, in decibels.
    constexpr std::array<std::pair<double, double>, 8> wanted = {
        {{50, -2}, {100, 0}, {200, -2.5}, {400, -4.5}, {800, -6.5}, {1600, -8.5}, {3200, -10.5}, {6400, -13}}};
    std::array<Both, 8> bands;
    for (size_t k = 0; k < wanted.size(); k++) bands[k] = {Filter::BandPass(wanted[k].first, 1.4)};
    std::array<Pair, 8> powers{};
    for (size_t i = 0; i < sound.Size(); i++)
        for (size_t k = 0; k < wanted.size(); k++) {
            const Pair heard = bands[k](At(sound, i));
            powers[k] += heard * heard;
        }
    std::array<double, 8> change;
    double mean = 0;
    for (size_t k = 0; k < wanted.size(); k++) {
        change[k] = wanted[k].second - 10 * std::log10(powers[k][0] + powers[k][1] + 1e-9);
        mean += change[k] / double(wanted.size());
    }
    std::vector<Filter> gentle;
    for (size_t k = 0; k < wanted.size(); k++) {
        const double by = std::clamp(0.6 * (change[k] - mean), -4.0, 4.0);
        gentle.push_back(k == 7 ? Filter::HighShelf(5200, by) : Filter::Bell(wanted[k].first, 1.2, by));
    }
    Apply(sound, gentle);
}

void Master(Sound& sound, double loudness) {
    Apply(sound, Filter::HighPass(28));
    Balance(sound);
    sound.Scale(FromDecibels(loudness - Loudness(sound)));
    Compress(sound, -9, 1.8, 0.02, 0.18);
    for (int i = 0; i < 3; i++) {  // makes up for the loudness lost in the limiter
        sound.Scale(FromDecibels(loudness - Loudness(sound)));
        Limit(sound, -1.2);
    }
}

}
