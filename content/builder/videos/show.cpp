#include "show.h"

#include "../songs/record.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace velmorine::content {
namespace {

constexpr double tau = 2 * std::numbers::pi;

// Returns a pseudo-random number between 0 and 1 that is the same in every frame.
double Chance(int which, int of = 0) {
    uint32_t value = uint32_t(which) * 2654435761u ^ uint32_t(of + 1) * 2246822519u;
    value = (value ^ value >> 15) * 2246822519u, value = (value ^ value >> 13) * 3266489917u;
    return double((value ^ value >> 16) & 0xffffff) / 0x1000000;
}

double Smooth(double part) {
    part = std::clamp(part, 0., 1.);
    return part * part * (3 - 2 * part);
}

double EnergyOf(const std::string& section) {
    for (auto& [name, energy] : {std::pair("chorus", 1.), {"pre", 0.6}, {"bridge", 0.45}, {"verse", 0.35}})
        if (section.starts_with(name)) return energy;
    return 0.2;
}

constexpr int ticksPerBeat = 4 * ticksPerStep;

}

Show::Show(const Score& score, Wall wall, Light first, Light second, std::vector<Singer> singers, Sprite crowd)
    : wall_(wall), first_(first), second_(second), singers_(std::move(singers)), crowd_(std::move(crowd)) {
    const auto at = [&](double tick) { return leadIn + score.ToSeconds(tick); };
    for (int tick = 0; tick <= score.length; tick += ticksPerBeat) beats_.push_back(at(tick));
    length_ = at(score.length) + ringOut;
    if (const Part* kick = score.Find("kick"))
        for (auto& note : kick->played) kicks_.push_back(at(note.at));
    if (const Part* lead = score.Find("lead"))
        for (auto& note : lead->played) sung_.emplace_back(at(note.at), at(note.at + note.length * 0.7));
    int shot = 0;
    for (auto& section : score.sections)
        for (int bar = 0; bar < section.bars; ++bar) {
            const double energy = EnergyOf(section.name);
            if (bar % (energy == 1 ? 2 : 4) == 0) ++shot;
            energies_.push_back(energy), shotOfBar_.push_back(shot);
        }
}

Mood Show::At(double seconds) const {
    Mood now{.seconds = seconds};
    const auto next = std::ranges::upper_bound(beats_, seconds);
    if (next == beats_.begin()) now.beat = (seconds - beats_[0]) / (beats_[1] - beats_[0]);
    else if (next == beats_.end()) now.beat = double(beats_.size() - 1) + (seconds - beats_.back()) * 1.5;
    else now.beat = double(next - beats_.begin() - 1) + (seconds - next[-1]) / (next[0] - next[-1]);
    now.bar = std::clamp(int(now.beat / 4), 0, int(energies_.size()) - 1);
    const double before = energies_[size_t(std::max(0, now.bar - 1))], energy = energies_[size_t(now.bar)];
    now.energy = before + (energy - before) * Smooth((now.beat / 4 - now.bar) * 4);
    if (seconds > length_ - ringOut) now.energy *= std::max(0., 1 - (seconds - length_ + ringOut) / ringOut);
    const auto kick = std::ranges::upper_bound(kicks_, seconds);
    now.kick = kick == kicks_.begin() ? 0 : std::exp((kick[-1] - seconds) * 7);
    const auto sung = std::ranges::upper_bound(sung_, seconds, {}, [](auto& note) { return note.first; });
    now.isSung = sung != sung_.begin() && sung[-1].second > seconds;
    return now;
}

// Alternates between all singers, a single one, and two or three. If there is only one, she stays in the middle.
Show::Shot Show::ShotOf(const Mood& now) const {
    const int number = shotOfBar_[size_t(now.bar)], count = int(singers_.size());
    const double drift = (now.beat / 4 - now.bar + now.bar % 4) / 4;
    Shot shot{.singers = {}, .drift = number % 2 ? drift : -drift};
    const int seen = number % 3 == 1 ? count : number % 3 == 2 ? 1 : std::min(count, 3 - number / 3 % 2);
    for (int i = 0; i < seen; ++i) shot.singers.push_back(size_t((i + (seen < count ? number / 2 : 0)) % count));
    if (count == 1) shot.height = number % 3 == 2 ? 1.5 : 1.2, shot.isMiddle = true;
    else if (seen == 1) shot.grows = 3.5, shot.middle = number / 3 % 2 ? 0.25 : 0.75;
    else if (seen < 4) shot.grows = 2, shot.apart = seen == 2 ? 0.5 : 0.27;
    else shot.apart = 0.78 / (seen - 1);
    return shot;
}

void Show::DrawWall(const Mood& now, const Shot& shot) {
    Canvas& to = lights_;
    const double width = to.width, height = to.height, strength = 0.35 + 0.65 * now.energy;
    to.Fill(second_ * float(0.05 + 0.05 * strength) + Light{0.03f, 0.025f, 0.07f},
            first_ * float(0.10 + 0.12 * strength));
    const double pan = shot.drift * 14;
    const float lit = float(strength * (0.5 + 0.5 * now.kick));
    if (wall_ == Wall::Waves)
        for (int wave = 0; wave < 7; ++wave) {
            const Light color = (wave % 2 ? first_ : second_) * (0.10f + 0.22f * lit);
            for (int x = 0; x < to.width; x += 2) {
                const double angle = (x + pan) / width * (4 + wave * 0.7) + now.seconds * (0.5 + wave * 0.13) + wave;
                const double y = height * (0.16 + wave * 0.085) + std::sin(angle) * height * (0.05 + 0.05 * strength);
                to.Glow({double(x), y}, 3.5 + 1.5 * now.kick, color);
            }
        }
    if (wall_ == Wall::Lanterns)
        for (int i = 0; i < 46; ++i) {
            const double far = 0.35 + 0.65 * Chance(i),
                         rise = std::fmod(Chance(i, 1) + now.seconds * 0.022 * (0.6 + far), 1);
            const Spot at{width * Chance(i, 2) + std::sin(now.seconds * 0.6 + i) * 7 + pan * far,
                          height * (1.05 - 1.15 * rise)};
            const double flicker = 0.75 + 0.25 * std::sin(now.seconds * (2 + Chance(i, 3) * 3) + i);
            to.Glow(at, 30 * far, (i % 3 ? first_ : second_) * float(0.30 * flicker * (0.5 + 0.5 * lit)));
            to.Box(at, 9 * far, 12 * far, first_ * 0.9f + 0.25f, 0.75 * flicker);
        }
    if (wall_ == Wall::Stars) {
        for (int i = 0; i < 130; ++i) {
            const double age = std::fmod(Chance(i) + now.seconds * (0.05 + 0.12 * strength), 1), out = age * age;
            const double angle = tau * Chance(i, 1);
            const Spot middle{width * 0.5 + pan, height * 0.36};
            const auto on = [&](double part) {
                return Spot{middle.x + std::cos(angle) * part * width * 0.7,
                            middle.y + std::sin(angle) * part * width * 0.7};
            };
            to.Line(on(out), on(out * (1 + 0.14 * strength)), 1.6 + 1.6 * out,
                    (i % 4 ? second_ : first_) * float(0.65 * age));
        }
        to.Glow({width * 0.5 + pan, height * 0.36}, 60 + 22 * now.kick, second_ * (0.4f + 0.3f * lit));
    }

    to.Glow({width * 0.5 + pan, height * 0.95}, width * 0.62, (first_ + second_ * 0.5f) * float(0.16 + 0.2 * strength));

    // Lamps on the ceiling that swing with the music, from the sides to the middle and back.
    const int beams = 8;
    for (int i = 0; i < beams; ++i) {
        const double side = (i + 0.5) / beams * 2 - 1;
        const double swing = std::sin(now.beat * tau / 16 + i * (now.bar / 8 % 2 ? 0.8 : 0)) * 0.55;
        const bool isOn = now.energy > 0.5 || (i + int(now.beat / 2)) % 2;
        const Light color =
            (i % 2 ? first_ : second_) * float((isOn ? 0.62 : 0.14) * (0.4 + 0.6 * strength) * (0.7 + 0.3 * now.kick));
        to.Beam({width * (0.5 + side * 0.52) + pan, -12}, side * -0.25 + swing * (i % 2 ? 1 : -1), 0.085, color);
        to.Glow({width * (0.5 + side * 0.52) + pan, 2}, 16, color * 1.6f);
    }
}

// Stairs towards the audience, with a lamp below each edge.
void Show::DrawSteps(Canvas& canvas, Spot top, double wide, Light lamps) const {
    const double high = canvas.height * 0.032;
    for (int i = 0; top.y < canvas.height; ++i, top.y += high, wide += high * 0.9) {
        const double far = std::exp(-i * 0.35);
        canvas.Box({top.x, top.y + high / 2}, wide, high + 1, lamps * float(0.10 + 0.22 * far) + 0.03f);
        canvas.Box({top.x, top.y}, wide, 2, lamps * float(0.35 + far) + 0.05f);
    }
}

// During a song, notes move from the top centre to the lower corners. So the singers stand on steps along these paths:
// whoever is in the middle is far away and high up, the others are closer to the camera, and the lanes cover no faces.
void Show::DrawSingers(Canvas& canvas, const Mood& now, const Shot& shot) const {
    const double width = canvas.width, height = canvas.height, count = double(shot.singers.size());
    const double zoom = 1 + 0.04 * std::abs(shot.drift) + 0.012 * now.kick * now.energy;
    const bool isDark = now.beat < 8;  // outlines only, until the music gets going
    std::vector<size_t> order;
    for (size_t i = 0; i < shot.singers.size(); ++i) order.push_back(i);
    const auto offMiddle = [&](size_t i) { return std::abs(double(i) - (count - 1) / 2); };
    std::ranges::sort(order, {}, [&](size_t i) { return std::pair(offMiddle(i), i); });
    for (const size_t place : order) {
        const Singer& singer = singers_[shot.singers[place]];
        const double off = double(place) - (count - 1) / 2, beat = now.beat + (shot.singers[place] % 2 ? 0.08 : 0);
        const double sway = std::sin(beat * tau / 4 + (now.energy > 0.8 ? 0 : off * 0.5));
        const double bounce = std::abs(std::sin(beat * tau / 2)) * (0.010 + 0.022 * now.energy);
        const double x = shot.middle + off * shot.apart, aside = std::abs(x - 0.5);
        const double tall = (shot.height + shot.grows * aside) * zoom;
        const double face = shot.isMiddle ? 0.3 : 0.215 + 1.3 * aside * aside, floor = face + 0.82 * tall;
        const Spot foot{width * (x + shot.drift * 0.015) + sway * tall * height * 0.02,
                        height * (floor - tall * bounce)};
        const bool isSinging = now.isSung && (count < 4 || std::abs(off) < 1 || now.energy > 0.8);
        const float bright = isDark ? 0.05f : float(0.74 + 0.2 * now.energy + 0.08 * now.kick);
        const Light lamps = (first_ + second_) * 0.5f;
        DrawSteps(canvas, {width * x, height * (floor - 0.015)}, tall * height * 0.4,
                  lamps * float(0.5 + 0.5 * now.kick));
        canvas.Paint(isSinging ? singer.sings : singer.listens,
                     {.foot = foot,
                      .height = tall * height,
                      .turn = sway * (0.025 + 0.02 * now.energy),
                      .isMirrored = off > 0.6 || (count == 1 && x > 0.5)},
                     Light{1, 1, 1, 1} * bright * 0.8f + lamps * (bright * 0.24f),
                     (singer.color * 0.8f + 0.25f) * float(0.5 + 0.5 * now.energy));
    }
}

void Show::DrawHall(Canvas& canvas, const Mood& now) const {
    const double width = canvas.width, height = canvas.height;
    const int sticks = 44;
    for (int i = 0; i < sticks; ++i) {
        const double x = width * (i + Chance(i)) / sticks, deep = Chance(i, 1);
        const double wave = std::sin(now.beat * tau / 4 + Chance(i, 2) * 0.9) * 0.45;
        const Spot hand{x + wave * 8, height * (0.955 + 0.05 * deep) - std::abs(wave) * 5 - 6 * now.energy};
        const double length = 15 + 7 * deep;
        const Light color = Chance(i, 3) < 0.6 ? first_ : second_;
        canvas.Line(hand, {hand.x + std::sin(wave) * length, hand.y - std::cos(wave) * length}, 3.6,
                    color * 0.55f + 0.05f);
    }
    for (int i = 0; i < 2; ++i)
        canvas.Paint(crowd_,
                     {.foot = {width * (0.25 + 0.5 * i),
                               height * 1.06 - std::abs(std::sin(now.beat * tau / 2)) * 4 * now.energy},
                      .height = height * 0.17,
                      .isMirrored = i == 1},
                     Light{1, 1, 1, 1}, (first_ + second_) * 0.22f);

    const double falls = (now.energy - 0.7) / 0.3;  // confetti, during choruses
    if (falls <= 0) return;
    for (int i = 0; i < 90; ++i) {
        const double speed = 0.10 + 0.09 * Chance(i), fall = std::fmod(Chance(i, 1) + now.seconds * speed, 1);
        const double turn = now.seconds * (3 + 4 * Chance(i, 2)) + i, size = 4 + 5 * Chance(i, 3);
        const Light paper = i % 3 == 0 ? first_ : i % 3 == 1 ? second_ : Light{1, 0.9f, 0.55f};
        canvas.Box({width * Chance(i, 4) + std::sin(turn * 0.4) * 16, height * (fall * 1.1 - 0.05)}, size,
                   1 + size * std::abs(std::sin(turn)), paper * float(0.65 + 0.35 * std::sin(turn)), falls * 0.9);
    }
}

void Show::Draw(Canvas& canvas, double seconds) {
    if (lights_.width == 0) lights_ = Canvas(canvas.width / 2, canvas.height / 2);
    const Mood now = At(seconds);
    const Shot shot = ShotOf(now);
    DrawWall(now, shot);
    canvas.Enlarge(lights_);
    DrawSingers(canvas, now, shot);
    DrawHall(canvas, now);
    const double shown = Smooth(seconds / 1.2) * Smooth((length_ - seconds) / 2);  // fades in and out
    if (shown < 1)
        for (Light& light : canvas.pixels) light *= float(shown);
}

}
