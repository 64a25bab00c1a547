/*
 * Moves a pool of streaks along straight paths towards a vanishing point and adds them to a batch
 * of quads. OnCreated corrects the settings before it reserves memory from them. In each frame,
 * UpdateParticles first moves or removes the particles and then tops the pool up; after that,
 * RenderParticles turns each piece into one quad. The two steps share the pool and `time01`, which
 * holds the eased progress, so colours and depth follow the position on the path rather than the
 * elapsed time.
 */
#include "play/drawing/perspective2d_particle.h"

#include <algorithm>
#include <cmath>

namespace velmorine {

using host::Color, host::Vec2, host::Vec3;

// `t` isn't limited to 0 to 1: a Density of 2 with counts from 0 to 30 gives a rate of 60.
static float Lerp(float a, float b, float t) { return a + (b - a) * t; }
static Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
static Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

void Perspective2dParticle::OnCreated() {
    ResetFactors();
    for (int i = 0; PolySprite && i < std::ssize(PolySprite->SpriteNames); ++i)
        PolySprite->UVSets.push_back({.Index = i});
    Reset();
}

// Sizes the units of the free nodes too, so that CreateParticle needn't allocate during play. Call
// it again after raising CountMax or ParticleUnitCapacity.
void Perspective2dParticle::Reset() {
    Clear();
    pool_.Reserve(CountMax);
    sortedParticles_.reserve(CountMax);
    for (auto* node = pool_.FirstFree(); node; node = node->Next()) node->Value.units.resize(UnitCount());
}

void Perspective2dParticle::ResetSphereSetting() {
    if (Degrees.empty()) Degrees = {{0, 359.99f}};
}

// Lower bounds are corrected before the upper ones that depend on them: a range from 3 to 2
// becomes 3 to 3. A positive FramePerSec is required by the division in GenerateParticles.
void Perspective2dParticle::ResetFactors() {
    if (ParticleUnitCapacity < 0) ParticleUnitCapacity = 1;
    if (FramePerSec <= 0) FramePerSec = 30;
    if (GenerateRandomScale < 0) GenerateRandomScale = 1;
    Density = std::max(Density, 0.f);
    CountMin = std::max(CountMin, 0), CountMax = std::max(CountMax, CountMin);
    for (auto [low, high] : {std::pair(&TimeSecMin, &TimeSecMax), {&AccelMin, &AccelMax}, {&DecelMin, &DecelMax}})
        *low = std::max(*low, 0.f), *high = std::max(*high, *low);
    DistanceMax = std::max(DistanceMax, DistanceMin), Z_AxisMax = std::max(Z_AxisMax, Z_AxisMin);
    Time01CutOut = std::clamp(Time01CutOut, 0.f, 1.f);
    for (PolyInfo* polygon : Polygons) {
        if (!polygon) continue;
        polygon->ColorInTime01 = std::clamp(polygon->ColorInTime01, 0.f, 1.f);
        polygon->ColorOutTime01 = std::clamp(polygon->ColorOutTime01, 0.f, 1.f);
    }
    ResetSphereSetting();
}

void Perspective2dParticle::Clear() {
    pool_.Clear();
    carriedFraction_ = 0;
}

void Perspective2dParticle::GenerateParticles(double now, float minFactor, float maxFactor, bool isRandomTime) {
    while (pool_.Count() < CountMin) CreateParticle(now, isRandomTime);
    if (pool_.Count() >= CountMax || Particles.empty()) return;
    const float particlesPerFrame =
        Lerp(static_cast<float>(CountMin), static_cast<float>(CountMax), Density) / FramePerSec;
    // With the default settings and a factor of 1, each call adds 15 / 60 = 0.25, so every fourth
    // call creates a particle. The rate therefore depends on how often this is called.
    const float exactNewCount =
        carriedFraction_ + RandomBetween(minFactor, maxFactor) * particlesPerFrame * GenerateRandomScale;
    carriedFraction_ = exactNewCount - std::floor(exactNewCount);
    for (int count = std::min(CountMax - pool_.Count(), static_cast<int>(exactNewCount)); count > 0; --count)
        CreateParticle(now, isRandomTime);
}

// Nodes are reused, so each field must be set again here. `pos` stays at the start of the path
// until the next UpdateParticles.
void Perspective2dParticle::CreateParticle(double now, bool isRandomTime) {
    Particle& particle = pool_.AllocLast()->Value;
    const float nearness = RandomBetween(0, 1), colorMix = RandomBetween(0, 1);  // nearness: 0 is far away, 1 is near
    // Both branches need at least one range in Degrees, which ResetSphereSetting ensures.
    const Vec2 angleRange =
        DegreeIndexes.empty() ? PickRandom(Degrees) : Degrees[PickRandom(DegreeIndexes) % Degrees.size()];
    const float angle = Perspective2dSphereSettings::LerpDegree(angleRange.x, angleRange.y, RandomBetween(0, 1));
    const Point2f pos =
        Perspective2dSphereSettings::DegreeToPos(angle, {Center.x, Center.y}, Lerp(DistanceMax, DistanceMin, nearness));
    particle.start = particle.pos = {pos.x, pos.y, Lerp(Z_AxisMin, Z_AxisMax, nearness)};
    particle.distance = {Center.x - pos.x, Center.y - pos.y, -particle.start.z};
    particle.length = std::hypot(particle.distance.x, particle.distance.y, particle.distance.z);

    particle.units.resize(UnitCount()), particle.count = 0;
    const ParticleInfo* particleInfo = Particles.empty() ? nullptr : PickRandom(Particles);
    for (size_t i = 0; particleInfo && i < particleInfo->PolyIndexes.size(); ++i) {
        const auto index = static_cast<size_t>(particleInfo->PolyIndexes[i]);
        const PolyInfo* polygon = index < Polygons.size() ? Polygons[index] : nullptr;
        // Pieces beyond ParticleUnitCapacity are dropped. A negative index has become a huge
        // unsigned one, so the bounds check above rejects it as well.
        if (!polygon || polygon->SpriteIndexes.empty() || particle.count == particle.units.size()) continue;
        particle.units[particle.count++] = {polygon, PickRandom(polygon->SpriteIndexes),
                                            Lerp(polygon->SizeMin, polygon->SizeMax, nearness),
                                            Lerp(polygon->ColorMin, polygon->ColorMax, colorMix)};
    }
    particle.accel = RandomBetween(AccelMin, AccelMax), particle.decel = Lerp(DecelMin, DecelMax, nearness);
    // Far particles take up to 1.5 times as long: a drawn time of 4 s becomes 6 s at nearness 0.
    particle.timeLength = (1.5f - 0.5f * nearness) * RandomBetween(TimeSecMin, TimeSecMax);
    particle.time01 = isRandomTime ? RandomBetween(0, 1) : 0;
    // Backdated so that UpdateParticles continues from `time01`: at 0.25 of 4 s, the start lies 1
    // s in the past.
    particle.timeStart = now - particle.time01 * particle.timeLength;
}

void Perspective2dParticle::UpdateParticles(double now, bool isGenerate) {
    for (auto* node = pool_.First(); node;) {
        auto* next = node->Next();
        Particle& particle = node->Value;
        float progress = static_cast<float>(now - particle.timeStart) / std::max(particle.timeLength, 0.001f);
        // Compared before easing, so AccelMin and the other easing settings don't change a
        // particle's lifetime.
        if (progress >= Time01CutOut) {
            pool_.Remove(node);
        } else {
            // A value of 1 turns a step off. With accel 2, progress 0.5 becomes 0.25; decel 2
            // alone makes it 0.5^(2 / 0.5) = 0.0625. The check for progress above 0 avoids a
            // division by zero.
            if (particle.accel != 1) progress = std::pow(progress, particle.accel);
            if (particle.decel != 1 && progress > 0) progress = std::pow(progress, particle.decel / progress);
            particle.time01 = progress;
            particle.pos = {particle.start.x + particle.distance.x * progress,
                            particle.start.y + particle.distance.y * progress,
                            particle.start.z + particle.distance.z * progress};
        }
        node = next;
    }
    if (isGenerate) GenerateParticles(now, 0, GenerateRandomScale, false);
}

void Perspective2dParticle::RenderParticles() {
    if (!PolySprite || Z_AxisMax <= 0) return;
    sortedParticles_.clear();
    for (auto* node = pool_.First(); node; node = node->Next()) sortedParticles_.push_back(&node->Value);
    // Depth falls to 0 at Center, so the farthest particles come first and get the lowest order,
    // behind the nearer ones.
    if (IsZ_Sorting)
        std::ranges::sort(sortedParticles_, [](const Particle* a, const Particle* b) {
            return a->pos.z != b->pos.z ? a->pos.z < b->pos.z : a->time01 > b->time01;
        });
    int nextOrder = 0;
    for (const Particle* particle : sortedParticles_) RenderParticle(*particle, nextOrder);
}

void Perspective2dParticle::RenderParticle(const Particle& particle, int& nextOrder) {
    for (size_t i = 0; i < particle.count; ++i) {
        const auto& [polygon, sprIdx, size, unitColor] = particle.units[i];
        Color color = unitColor;
        // The strict comparisons also protect the divisions: a ColorInTime01 of 0 or a
        // ColorOutTime01 of 1 skips its fade.
        if (particle.time01 < polygon->ColorInTime01)
            color = Lerp(polygon->ColorIn, color, particle.time01 / polygon->ColorInTime01);
        if (particle.time01 > polygon->ColorOutTime01)
            color = Lerp(color, polygon->ColorOut,
                         (particle.time01 - polygon->ColorOutTime01) / (1 - polygon->ColorOutTime01));

        if (static_cast<size_t>(sprIdx) >= PolySprite->UVSets.size()) continue;
        auto& record = PolySprite->RenderSprite(nextOrder++);
        const float nearness = particle.pos.z / Z_AxisMax;
        // The streak shrinks with distance. For size.x 40, nearness 0.5 and a path of 2896, it
        // covers 20 / 2896 of the path, behind the head.
        const float pathFraction = size.x * nearness / std::max(particle.length, 1.f);
        const Vec3 head = particle.pos;
        const Vec3 tail{head.x - particle.distance.x * pathFraction, head.y - particle.distance.y * pathFraction,
                        head.z - particle.distance.z * pathFraction};
        const float headHalfHeight = size.y * nearness / 2;
        // Adds the nearness of both ends, which makes the tail about twice as tall as the head.
        const float tailHalfHeight = size.y * (nearness + tail.z / Z_AxisMax) / 2;
        record.start = 0, record.count = 1;
        record.pos[0] = {head.x, head.y - headHalfHeight}, record.pos[1] = {head.x, head.y + headHalfHeight};
        record.pos[2] = {tail.x, tail.y + tailHalfHeight}, record.pos[3] = {tail.x, tail.y - tailHalfHeight};
        const host::Rect& uv = PolySprite->UVSets[sprIdx].UV;
        record.uv[0] = {uv.max.x, uv.min.y}, record.uv[1] = uv.max;
        record.uv[2] = {uv.min.x, uv.max.y}, record.uv[3] = uv.min;
        // Clamped because converting an out-of-range float to uint8_t is undefined; adding 0.5
        // rounds to the nearest value.
        const auto toByte = [](float fraction) {
            return static_cast<uint8_t>(std::clamp(fraction, 0.f, 1.f) * 255 + 0.5f);
        };
        record.color = {toByte(color.r), toByte(color.g), toByte(color.b), toByte(color.a * ForceAlpha)};
    }
}

}
