#include "play/drawing/perspective2d_particle.h"

#include <algorithm>
#include <cmath>

namespace velmorine {

using host::Color, host::Vec2, host::Vec3;

static float Lerp(float a, float b, float t) { return a + (b - a) * t; }
static Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
static Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

void Perspective2dParticle::Created() {
    ResetFactors();
    for (int i = 0; PolySprite && i < std::ssize(PolySprite->SpriteNames); ++i)
        PolySprite->UVSets.push_back({.Index = i});
    Reset();
}

void Perspective2dParticle::Reset() {
    Clear();
    pool_.Reserve(CountMax);
    sorted_.reserve(CountMax);
    for (auto* node = pool_.FirstFree(); node; node = node->Next()) node->Value.units.resize(UnitCount());
}

void Perspective2dParticle::ResetSphereSetting() {
    if (Degrees.empty()) Degrees = {{0, 359.99f}};
}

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
    for (PolyInfo* piece : Polygons) {
        if (!piece) continue;
        piece->ColorInTime01 = std::clamp(piece->ColorInTime01, 0.f, 1.f);
        piece->ColorOutTime01 = std::clamp(piece->ColorOutTime01, 0.f, 1.f);
    }
    ResetSphereSetting();
}

void Perspective2dParticle::Clear() {
    pool_.Clear();
    addCountMomentum_ = 0;
}

void Perspective2dParticle::GenerateParticles(double now, float rMin, float rMax, bool isRandomTime) {
    while (pool_.Count() < CountMin) Bear(now, isRandomTime);
    if (pool_.Count() >= CountMax || Particles.empty()) return;
    const float range = Lerp(static_cast<float>(CountMin), static_cast<float>(CountMax), Density) / FramePerSec;
    const float born = addCountMomentum_ + Between(rMin, rMax) * range * GenerateRandomScale;
    addCountMomentum_ = born - std::floor(born);
    for (int count = std::min(CountMax - pool_.Count(), static_cast<int>(born)); count > 0; --count)
        Bear(now, isRandomTime);
}

void Perspective2dParticle::Bear(double now, bool isRandomTime) {
    Particle& born = pool_.AllocLast()->Value;
    const float v = Between(0, 1), q = Between(0, 1);  // v: 0 is far away, 1 is near; q: colour
    const Vec2 range = DegreeIndexes.empty() ? AnyOf(Degrees) : Degrees[AnyOf(DegreeIndexes) % Degrees.size()];
    const float angle = Perspective2dSphereSettings::LerpDegree(range.x, range.y, Between(0, 1));
    const Point2f at =
        Perspective2dSphereSettings::DegreeToPos(angle, {Center.x, Center.y}, Lerp(DistanceMax, DistanceMin, v));
    born.start = born.pos = {at.x, at.y, Lerp(Z_AxisMin, Z_AxisMax, v)};
    born.distance = {Center.x - at.x, Center.y - at.y, -born.start.z};
    born.length = std::hypot(born.distance.x, born.distance.y, born.distance.z);

    born.units.resize(UnitCount()), born.count = 0;
    const ParticleInfo* kind = Particles.empty() ? nullptr : AnyOf(Particles);
    for (size_t i = 0; kind && i < kind->PolyIndexes.size(); ++i) {
        const auto index = static_cast<size_t>(kind->PolyIndexes[i]);
        const PolyInfo* info = index < Polygons.size() ? Polygons[index] : nullptr;
        if (!info || info->SpriteIndexes.empty() || born.count == born.units.size()) continue;
        born.units[born.count++] = {info, AnyOf(info->SpriteIndexes), Lerp(info->SizeMin, info->SizeMax, v),
                                    Lerp(info->ColorMin, info->ColorMax, q)};
    }
    born.accel = Between(AccelMin, AccelMax), born.decel = Lerp(DecelMin, DecelMax, v);
    born.timeLength = (1.5f - 0.5f * v) * Between(TimeSecMin, TimeSecMax);
    born.time01 = isRandomTime ? Between(0, 1) : 0;
    born.timeStart = now - born.time01 * born.timeLength;
}

void Perspective2dParticle::UpdateParticles(double now, bool isGenerate) {
    for (auto* node = pool_.First(); node;) {
        auto* next = node->Next();
        Particle& each = node->Value;
        float t = static_cast<float>(now - each.timeStart) / std::max(each.timeLength, 0.001f);
        if (t >= Time01CutOut) {
            pool_.Remove(node);
        } else {
            if (each.accel != 1) t = std::pow(t, each.accel);
            if (each.decel != 1 && t > 0) t = std::pow(t, each.decel / t);
            each.time01 = t;
            each.pos = {each.start.x + each.distance.x * t, each.start.y + each.distance.y * t,
                        each.start.z + each.distance.z * t};
        }
        node = next;
    }
    if (isGenerate) GenerateParticles(now, 0, GenerateRandomScale, false);
}

void Perspective2dParticle::RenderParticles() {
    if (!PolySprite || Z_AxisMax <= 0) return;
    sorted_.clear();
    for (auto* node = pool_.First(); node; node = node->Next()) sorted_.push_back(&node->Value);
    if (IsZ_Sorting)
        std::ranges::sort(sorted_, [](const Particle* a, const Particle* b) {
            return a->pos.z != b->pos.z ? a->pos.z < b->pos.z : a->time01 > b->time01;
        });
    int order = 0;
    for (const Particle* each : sorted_) RenderParticle(*each, order);
}

void Perspective2dParticle::RenderParticle(const Particle& particle, int& order) {
    for (size_t i = 0; i < particle.count; ++i) {
        const auto& [info, sprIdx, size, own] = particle.units[i];
        Color color = own;
        if (particle.time01 < info->ColorInTime01)
            color = Lerp(info->ColorIn, color, particle.time01 / info->ColorInTime01);
        if (particle.time01 > info->ColorOutTime01)
            color = Lerp(color, info->ColorOut, (particle.time01 - info->ColorOutTime01) / (1 - info->ColorOutTime01));

        if (static_cast<size_t>(sprIdx) >= PolySprite->UVSets.size()) continue;
        auto& record = PolySprite->RenderSprite(order++);
        const float near = particle.pos.z / Z_AxisMax, back = size.x * near / std::max(particle.length, 1.f);
        const Vec3 head = particle.pos;
        const Vec3 tail{head.x - particle.distance.x * back, head.y - particle.distance.y * back,
                        head.z - particle.distance.z * back};
        const float h1 = size.y * near / 2, h2 = size.y * (near + tail.z / Z_AxisMax) / 2;
        record.start = 0, record.count = 1;
        record.pos[0] = {head.x, head.y - h1}, record.pos[1] = {head.x, head.y + h1};
        record.pos[2] = {tail.x, tail.y + h2}, record.pos[3] = {tail.x, tail.y - h2};
        const host::Rect& uv = PolySprite->UVSets[sprIdx].UV;
        record.uv[0] = {uv.max.x, uv.min.y}, record.uv[1] = uv.max;
        record.uv[2] = {uv.min.x, uv.max.y}, record.uv[3] = uv.min;
        const auto byte = [](float part) { return static_cast<uint8_t>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
        record.color = {byte(color.r), byte(color.g), byte(color.b), byte(color.a * ForceAlpha)};
    }
}

}
