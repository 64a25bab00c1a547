/*
 * Draws any moment of a live show from its time alone. The constructor converts the score into
 * sorted times and into an energy and a shot number for each bar. For each frame, Draw gets the
 * state of the music from MusicAt and the visible singers from ChooseShot, then paints from back
 * to front: the wall at half size, the singers on their stairs, the audience, and finally the
 * fade. Movement is computed from seconds or beats and StableRandom rather than from the previous
 * frame, so a video can start in the middle of a song.
 */
#include "show.h"

#include "../songs/render.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace velmorine::content {
namespace {

constexpr double tau = 2 * std::numbers::pi;

// Returns a pseudo-random number between 0 and 1 that is the same in every frame.
double StableRandom(int index, int property = 0) {
    // `property` gives the same object further independent values, such as a lantern's height and
    // flicker. The added 1 keeps property 0 from cancelling its term.
    uint32_t value = uint32_t(index) * 2654435761u ^ uint32_t(property + 1) * 2246822519u;
    value = (value ^ value >> 15) * 2246822519u, value = (value ^ value >> 13) * 3266489917u;
    // Keeps 24 bits and divides by 2 to the power of 24, so the result can be 0 but stays below 1.
    return double((value ^ value >> 16) & 0xffffff) / 0x1000000;
}

double SmoothStep(double progress) {
    // Callers rely on this clamp and pass values far outside the range. The curve is flat at both
    // ends: 0.25 gives about 0.16, and 0.5 gives 0.5.
    progress = std::clamp(progress, 0., 1.);
    return progress * progress * (3 - 2 * progress);
}

double SectionEnergy(const std::string& sectionName) {
    // Compares only the start of the name, so numbered sections match too, and "prechorus" counts
    // as "pre" rather than as a chorus. Other sections get the low value below.
    for (auto& [name, energy] : {std::pair("chorus", 1.), {"pre", 0.6}, {"bridge", 0.45}, {"verse", 0.35}})
        if (sectionName.starts_with(name)) return energy;
    return 0.2;
}

constexpr int ticksPerBeat = 4 * ticksPerStep;

}

StageShow::StageShow(const Score& score, WallPattern wallPattern, Light firstLight, Light secondLight,
                     std::vector<Singer> singers, Sprite crowd)
    : wallPattern_(wallPattern),
      firstLight_(firstLight),
      secondLight_(secondLight),
      singers_(std::move(singers)),
      crowd_(std::move(crowd)) {
    // All stored times count from the start of the video, so they include the lead-in before the
    // first beat.
    const auto secondsAt = [&](double tick) { return leadInSeconds + score.ToSeconds(tick); };
    // Includes the beat at the very end: a song of 16 beats has 17 times. MusicAt needs at least
    // two to know the length of a beat.
    for (int tick = 0; tick <= score.length; tick += ticksPerBeat) beatTimes_.push_back(secondsAt(tick));
    totalSeconds_ = secondsAt(score.length) + ringOutSeconds;
    // MusicAt uses binary searches, so the kicks and the sung notes must be in ascending order.
    // Without such a part, its list stays empty, which MusicAt allows.
    if (const Part* kick = score.FindPart("kick"))
        for (auto& note : kick->notes) kickTimes_.push_back(secondsAt(note.tick));
    if (const Part* lead = score.FindPart("lead"))
        for (auto& note : lead->notes)
            sungNotes_.emplace_back(secondsAt(note.tick), secondsAt(note.tick + note.length * 0.7));
    int shotNumber = 0;
    for (auto& section : score.sections)
        for (int bar = 0; bar < section.bars; ++bar) {
            const double energy = SectionEnergy(section.name);
            // Starts a new shot with each section, then every two bars in choruses and every four
            // elsewhere. An eight-bar verse followed by an eight-bar chorus has shots 1 and 2,
            // then 3 to 6.
            if (bar % (energy == 1 ? 2 : 4) == 0) ++shotNumber;
            barEnergies_.push_back(energy), barShots_.push_back(shotNumber);
        }
}

MusicState StageShow::MusicAt(double seconds) const {
    MusicState music{.seconds = seconds};
    // The beat is the number of the last one plus the fraction of the way to the next. If beats 8
    // and 9 are at 4.0 and 4.5 seconds, 4.125 gives 8.25. After the last beat, it continues at 1.5
    // beats per second so that the movement doesn't freeze.
    const auto nextBeat = std::ranges::upper_bound(beatTimes_, seconds);
    // In the lead-in, the first beat's length is extended backwards, so beats are negative: one
    // second early at 0.5 seconds per beat is -2.
    if (nextBeat == beatTimes_.begin()) music.beat = (seconds - beatTimes_[0]) / (beatTimes_[1] - beatTimes_[0]);
    else if (nextBeat == beatTimes_.end())
        music.beat = double(beatTimes_.size() - 1) + (seconds - beatTimes_.back()) * 1.5;
    else
        music.beat =
            double(nextBeat - beatTimes_.begin() - 1) + (seconds - nextBeat[-1]) / (nextBeat[0] - nextBeat[-1]);
    // The lead-in counts as the first bar and the ring-out as the last, so the index is valid for
    // both lists of bars.
    music.bar = std::clamp(int(music.beat / 4), 0, int(barEnergies_.size()) - 1);
    const double previousEnergy = barEnergies_[size_t(std::max(0, music.bar - 1))],
                 energy = barEnergies_[size_t(music.bar)];
    // Glides from the previous bar's energy within the first beat of a bar. Half a beat into a
    // chorus after a verse, it is 0.35 + 0.65 * 0.5 = 0.675.
    music.energy = previousEnergy + (energy - previousEnergy) * SmoothStep((music.beat / 4 - music.bar) * 4);
    // Falls steadily to 0 while the last notes ring out.
    if (seconds > totalSeconds_ - ringOutSeconds)
        music.energy *= std::max(0., 1 - (seconds - totalSeconds_ + ringOutSeconds) / ringOutSeconds);
    const auto nextKick = std::ranges::upper_bound(kickTimes_, seconds);
    // Jumps to 1 at each kick and then decays, to about half after 0.1 seconds. It is 0 before the
    // first kick and in songs without any.
    music.kickLevel = nextKick == kickTimes_.begin() ? 0 : std::exp((nextKick[-1] - seconds) * 7);
    // Finds the last note that has started. There are vocals if its shortened length isn't over
    // yet.
    const auto nextSungNote = std::ranges::upper_bound(sungNotes_, seconds, {}, [](auto& note) { return note.first; });
    music.hasVocals = nextSungNote != sungNotes_.begin() && nextSungNote[-1].second > seconds;
    return music;
}

// Alternates between shots of all singers, a single one, and two or three. If the video has only one singer, she stays
// in the middle.
StageShow::Shot StageShow::ChooseShot(const MusicState& music) const {
    const int shotNumber = barShots_[size_t(music.bar)], singerCount = int(singers_.size());
    // Rises from 0 to 1 over four bars: halfway through bar 6, it is (0.5 + 2) / 4 = 0.625. Odd
    // and even shots move in opposite directions.
    const double drift = (music.beat / 4 - music.bar + music.bar % 4) / 4;
    Shot shot{.singerIndices = {}, .drift = shotNumber % 2 ? drift : -drift};
    // Repeats every three shots: all singers, one, then a small group. The group has two singers
    // in shot 3 and three in shot 6, unless there are fewer in total.
    const int visibleCount = shotNumber % 3 == 1   ? singerCount
                             : shotNumber % 3 == 2 ? 1
                                                   : std::min(singerCount, 3 - shotNumber / 3 % 2);
    // Smaller shots start with a different singer as the video goes on: with five singers, the
    // solo shots 2, 5 and 8 show indices 1, 2 and 4. A shot of everyone keeps the original order.
    for (int i = 0; i < visibleCount; ++i)
        shot.singerIndices.push_back(size_t((i + (visibleCount < singerCount ? shotNumber / 2 : 0)) % singerCount));
    // A singer alone in a larger group's video stands a quarter of the way in from one side, where
    // `heightGrowth` adds 3.5 * 0.25 = 0.875 to her height. Four or more share 78% of the width,
    // so five are 0.195 apart.
    if (singerCount == 1) shot.height = shotNumber % 3 == 2 ? 1.5 : 1.2, shot.isSolo = true;
    else if (visibleCount == 1) shot.heightGrowth = 3.5, shot.centre = shotNumber / 3 % 2 ? 0.25 : 0.75;
    else if (visibleCount < 4) shot.heightGrowth = 2, shot.spacing = visibleCount == 2 ? 0.5 : 0.27;
    else shot.spacing = 0.78 / (visibleCount - 1);
    return shot;
}

// Paints the half-size background, so distances in pixels are twice as large in the video. The
// soft shapes lose little when enlarged, and there are far fewer pixels to fill.
void StageShow::DrawWall(const MusicState& music, const Shot& shot) {
    Canvas& canvas = background_;
    const double width = canvas.width, height = canvas.height, strength = 0.35 + 0.65 * music.energy;
    // The constant bluish part keeps the upper wall from turning black when the energy is low.
    canvas.FillGradient(secondLight_ * float(0.05 + 0.05 * strength) + Light{0.03f, 0.025f, 0.07f},
                        firstLight_ * float(0.10 + 0.12 * strength));
    const double pan = shot.drift * 14;
    const float glow = float(strength * (0.5 + 0.5 * music.kickLevel));
    if (wallPattern_ == WallPattern::Waves)
        for (int wave = 0; wave < 7; ++wave) {
            const Light color = (wave % 2 ? firstLight_ : secondLight_) * (0.10f + 0.22f * glow);
            // The glows are at least 3.5 pixels in radius and two columns apart, so they merge
            // into a continuous line.
            for (int x = 0; x < canvas.width; x += 2) {
                // Each wave has its own length, speed and phase, so the seven don't move as one.
                const double angle = (x + pan) / width * (4 + wave * 0.7) + music.seconds * (0.5 + wave * 0.13) + wave;
                const double y = height * (0.16 + wave * 0.085) + std::sin(angle) * height * (0.05 + 0.05 * strength);
                canvas.AddGlow({double(x), y}, 3.5 + 1.5 * music.kickLevel, color);
            }
        }
    if (wallPattern_ == WallPattern::Lanterns)
        for (int index = 0; index < 46; ++index) {
            // A larger depth means closer to the camera: the lantern is bigger, rises faster and
            // shifts more as the shot pans.
            const double depth = 0.35 + 0.65 * StableRandom(index),
                         rise = std::fmod(StableRandom(index, 1) + music.seconds * 0.022 * (0.6 + depth), 1);
            // Rises from 5% below the picture to 10% above it, so the box jumps back to the start
            // while out of sight.
            const Point lantern{
                width * StableRandom(index, 2) + std::sin(music.seconds * 0.6 + index) * 7 + pan * depth,
                height * (1.05 - 1.15 * rise)};
            const double flicker = 0.75 + 0.25 * std::sin(music.seconds * (2 + StableRandom(index, 3) * 3) + index);
            canvas.AddGlow(lantern, 30 * depth,
                           (index % 3 ? firstLight_ : secondLight_) * float(0.30 * flicker * (0.5 + 0.5 * glow)));
            canvas.FillBox(lantern, 9 * depth, 12 * depth, firstLight_ * 0.9f + 0.25f, 0.75 * flicker);
        }
    if (wallPattern_ == WallPattern::Stars) {
        for (int index = 0; index < 130; ++index) {
            // Squaring the age makes stars speed up on their way out, as if they came closer: at
            // half their age, they have covered a quarter of the way.
            const double age = std::fmod(StableRandom(index) + music.seconds * (0.05 + 0.12 * strength), 1),
                         distance = age * age;
            const double angle = tau * StableRandom(index, 1);
            const Point middle{width * 0.5 + pan, height * 0.36};
            // Uses the width for both axes so that the stars spread in a circle. At radius 1, they
            // are beyond the corners of the picture.
            const auto spotAt = [&](double radius) {
                return Point{middle.x + std::cos(angle) * radius * width * 0.7,
                             middle.y + std::sin(angle) * radius * width * 0.7};
            };
            // Streaks get longer with the distance and the energy. The brightness starts at 0, so
            // a star that returns to the middle doesn't pop up.
            canvas.AddLine(spotAt(distance), spotAt(distance * (1 + 0.14 * strength)), 1.6 + 1.6 * distance,
                           (index % 4 ? secondLight_ : firstLight_) * float(0.65 * age));
        }
        canvas.AddGlow({width * 0.5 + pan, height * 0.36}, 60 + 22 * music.kickLevel,
                       secondLight_ * (0.4f + 0.3f * glow));
    }

    canvas.AddGlow({width * 0.5 + pan, height * 0.95}, width * 0.62,
                   (firstLight_ + secondLight_ * 0.5f) * float(0.16 + 0.2 * strength));

    // Ceiling lamps whose beams swing with the music.
    const int beamCount = 8;
    for (int index = 0; index < beamCount; ++index) {
        // Spreads the lamps evenly around the middle, from -0.875 to 0.875.
        const double side = (index + 0.5) / beamCount * 2 - 1;
        // One swing takes 16 beats. The lamps keep the same phase for eight bars, then follow each
        // other in a wave for the next eight.
        const double swing = std::sin(music.beat * tau / 16 + index * (music.bar / 8 % 2 ? 0.8 : 0)) * 0.55;
        // All lamps are on in energetic parts. In calmer ones, every other lamp is, and the two
        // halves swap every two beats.
        const bool isOn = music.energy > 0.5 || (index + int(music.beat / 2)) % 2;
        const Light color = (index % 2 ? firstLight_ : secondLight_) *
                            float((isOn ? 0.62 : 0.14) * (0.4 + 0.6 * strength) * (0.7 + 0.3 * music.kickLevel));
        // The first part of the angle tilts the outer beams towards the middle. The sign makes
        // neighbours swing in opposite directions, so their beams cross. The source is above the
        // picture to hide the narrow tip.
        canvas.AddBeam({width * (0.5 + side * 0.52) + pan, -12}, side * -0.25 + swing * (index % 2 ? 1 : -1), 0.085,
                       color);
        canvas.AddGlow({width * (0.5 + side * 0.52) + pan, 2}, 16, color * 1.6f);
    }
}

// Stairs towards the audience, with a strip of light along each edge.
void StageShow::DrawStairs(Canvas& canvas, Point top, double width, Light lampColor) const {
    const double stepHeight = canvas.height * 0.032;
    // `top` and `width` are copies that serve as the loop's state. Each step is lower and wider
    // than the last, which suggests perspective, until the lower edge of the canvas is reached.
    for (int i = 0; top.y < canvas.height; ++i, top.y += stepHeight, width += stepHeight * 0.9) {
        const double fade = std::exp(-i * 0.35);
        // The extra pixel of height closes gaps that rounding could leave between steps.
        canvas.FillBox({top.x, top.y + stepHeight / 2}, width, stepHeight + 1,
                       lampColor * float(0.10 + 0.22 * fade) + 0.03f);
        canvas.FillBox({top.x, top.y}, width, 2, lampColor * float(0.35 + fade) + 0.05f);
    }
}

// During a song, the lanes cover a triangle of the video, from the top centre to the lower corners. To keep the
// singers' faces visible, those in the middle are high up and far away, and the others are lower and closer to the
// camera.
void StageShow::DrawSingers(Canvas& canvas, const MusicState& music, const Shot& shot) const {
    const double width = canvas.width, height = canvas.height, count = double(shot.singerIndices.size());
    const double zoom = 1 + 0.04 * std::abs(shot.drift) + 0.012 * music.kickLevel * music.energy;
    const bool isDark = music.beat < 8;  // only shows outlines in the first two bars
    std::vector<size_t> drawingOrder;
    for (size_t i = 0; i < shot.singerIndices.size(); ++i) drawingOrder.push_back(i);
    const auto distanceFromCentre = [&](size_t i) { return std::abs(double(i) - (count - 1) / 2); };
    // Draws from the middle outwards, because the outer singers are closer and must cover the
    // others. For five, the order is 2, 1, 3, 0, 4; the index decides between equal distances.
    std::ranges::sort(drawingOrder, {}, [&](size_t i) { return std::pair(distanceFromCentre(i), i); });
    for (const size_t place : drawingOrder) {
        const Singer& singer = singers_[shot.singerIndices[place]];
        // Places are counted from the middle, so four singers have offsets from -1.5 to 1.5. Every
        // other singer is 0.08 beats ahead so that the group doesn't look mechanical.
        const double offset = double(place) - (count - 1) / 2,
                     beat = music.beat + (shot.singerIndices[place] % 2 ? 0.08 : 0);
        // One sway takes four beats. Above an energy of 0.8, it has the same phase for the whole
        // group; otherwise, it passes along the row.
        const double sway = std::sin(beat * tau / 4 + (music.energy > 0.8 ? 0 : offset * 0.5));
        // The absolute value gives one hop per beat, with the feet on the ground exactly on the
        // beat and highest halfway between two.
        const double bounce = std::abs(std::sin(beat * tau / 2)) * (0.010 + 0.022 * music.energy);
        const double x = shot.centre + offset * shot.spacing, centreDistance = std::abs(x - 0.5);
        const double size = (shot.height + shot.heightGrowth * centreDistance) * zoom;
        // The face is placed first, and the floor follows from it, as 82% of the sprite is below
        // that point. In a row of five, the outer faces are at 0.215 + 1.3 * 0.39 * 0.39 = 0.41 of
        // the height. Large singers have their feet below the picture.
        const double face = shot.isSolo ? 0.3 : 0.215 + 1.3 * centreDistance * centreDistance,
                     floor = face + 0.82 * size;
        const Point foot{width * (x + shot.drift * 0.015) + sway * size * height * 0.02,
                         height * (floor - size * bounce)};
        // In groups of four or more, only the middle sings in calmer parts: one of five singers or
        // two of four. Everyone joins in above 0.8.
        const bool isSinging = music.hasVocals && (count < 4 || std::abs(offset) < 1 || music.energy > 0.8);
        const float brightness = isDark ? 0.05f : float(0.74 + 0.2 * music.energy + 0.08 * music.kickLevel);
        const Light lampColor = (firstLight_ + secondLight_) * 0.5f;
        // Drawn right before their singer, so the stairs are behind her but cover singers farther
        // back.
        DrawStairs(canvas, {width * x, height * (floor - 0.015)}, size * height * 0.4,
                   lampColor * float(0.5 + 0.5 * music.kickLevel));
        // Singers on the right are mirrored, as is a lone one right of the centre, so that both
        // sides face each other symmetrically.
        canvas.DrawSprite(isSinging ? singer.singingSprite : singer.listeningSprite,
                          {.foot = foot,
                           .height = size * height,
                           .angle = sway * (0.025 + 0.02 * music.energy),
                           .isMirrored = offset > 0.6 || (count == 1 && x > 0.5)},
                          Light{1, 1, 1, 1} * brightness * 0.8f + lampColor * (brightness * 0.24f),
                          (singer.color * 0.8f + 0.25f) * float(0.5 + 0.5 * music.energy));
    }
}

void StageShow::DrawAudience(Canvas& canvas, const MusicState& music) const {
    const double width = canvas.width, height = canvas.height;
    const int lightStickCount = 44;
    for (int i = 0; i < lightStickCount; ++i) {
        // Each light stick has a random position within its own 44th of the width, which avoids
        // both gaps and a regular pattern.
        const double x = width * (i + StableRandom(i)) / lightStickCount, depth = StableRandom(i, 1);
        // Swings up to 0.45 radians to each side in four beats, with small delays between the
        // sticks.
        const double wave = std::sin(music.beat * tau / 4 + StableRandom(i, 2) * 0.9) * 0.45;
        const Point hand{x + wave * 8, height * (0.955 + 0.05 * depth) - std::abs(wave) * 5 - 6 * music.energy};
        const double length = 15 + 7 * depth;
        const Light color = StableRandom(i, 3) < 0.6 ? firstLight_ : secondLight_;
        // The angle is measured from the vertical, and y grows downwards, so a `wave` of 0 points
        // straight up.
        canvas.AddLine(hand, {hand.x + std::sin(wave) * length, hand.y - std::cos(wave) * length}, 3.6,
                       color * 0.55f + 0.05f);
    }
    // Comes after the light sticks so that the crowd covers their lower ends. The second copy is
    // mirrored to hide the repetition, and the lower edge stays below the picture even while the
    // crowd jumps.
    for (int i = 0; i < 2; ++i)
        canvas.DrawSprite(crowd_,
                          {.foot = {width * (0.25 + 0.5 * i),
                                    height * 1.06 - std::abs(std::sin(music.beat * tau / 2)) * 4 * music.energy},
                           .height = height * 0.17,
                           .isMirrored = i == 1},
                          Light{1, 1, 1, 1}, (firstLight_ + secondLight_) * 0.22f);

    // Grows from 0 at an energy of 0.7 to 1 at full energy, so confetti fades in and out with the
    // music: 0.85 gives half the opacity.
    const double confettiOpacity = (music.energy - 0.7) / 0.3;  // confetti falls in choruses
    if (confettiOpacity <= 0) return;
    for (int i = 0; i < 90; ++i) {
        const double speed = 0.10 + 0.09 * StableRandom(i),
                     position = std::fmod(StableRandom(i, 1) + music.seconds * speed, 1);
        const double rotation = music.seconds * (3 + 4 * StableRandom(i, 2)) + i, size = 4 + 5 * StableRandom(i, 3);
        const Light paper = i % 3 == 0 ? firstLight_ : i % 3 == 1 ? secondLight_ : Light{1, 0.9f, 0.55f};
        // Changing the height and brightness with the rotation makes the flat boxes look like
        // tumbling paper. The pieces start above the picture and leave below it, so their return
        // to the top isn't visible.
        canvas.FillBox({width * StableRandom(i, 4) + std::sin(rotation * 0.4) * 16, height * (position * 1.1 - 0.05)},
                       size, 1 + size * std::abs(std::sin(rotation)), paper * float(0.65 + 0.35 * std::sin(rotation)),
                       confettiOpacity * 0.9);
    }
}

void StageShow::Draw(Canvas& canvas, double seconds) {
    // Created in the first call, when the canvas size is known, and reused because DrawWall
    // repaints all of it.
    if (background_.width == 0) background_ = Canvas(canvas.width / 2, canvas.height / 2);
    const MusicState music = MusicAt(seconds);
    const Shot shot = ChooseShot(music);
    DrawWall(music, shot);
    canvas.DrawEnlarged(background_);
    DrawSingers(canvas, music, shot);
    DrawAudience(canvas, music);
    // Fades in at the start of the song and out at its end.
    const double fade = SmoothStep(seconds / 1.2) * SmoothStep((totalSeconds_ - seconds) / 2);
    if (fade < 1)
        for (Light& light : canvas.pixels) light *= float(fade);
}

}
