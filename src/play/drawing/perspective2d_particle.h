#pragma once
#include "foundation/collection/cached_pool.h"
#include "play/rules/perspective.h"
#include "widgets/image/batch_sprite.h"

#include <random>

namespace velmorine {

// One piece of a particle, drawn as a streak along its path.
class PolyInfo : public host::Component {
public:
    std::vector<int> SpriteIndexes;  // UV sets to choose from at random
    host::Vec2 SizeMin{40, 4}, SizeMax{40, 4};
    host::Color ColorMin, ColorMax;
    // The colour fades in from ColorIn until ColorInTime01, and out to ColorOut after ColorOutTime01. Both times are
    // fractions of the particle's path.
    float ColorInTime01 = 0, ColorOutTime01 = 1;
    host::Color ColorIn, ColorOut;
    static void VisitFields(auto& visit) {
        using Self = PolyInfo;
        Component::VisitFields(visit), visit("SpriteIndexes", &Self::SpriteIndexes), visit("SizeMin", &Self::SizeMin);
        visit("SizeMax", &Self::SizeMax), visit("ColorMin", &Self::ColorMin), visit("ColorMax", &Self::ColorMax);
        visit("ColorInTime01", &Self::ColorInTime01), visit("ColorIn", &Self::ColorIn);
        visit("ColorOutTime01", &Self::ColorOutTime01), visit("ColorOut", &Self::ColorOut);
    }
};

// A type of particle: the indices of its pieces in Perspective2dParticle::Polygons.
class ParticleInfo : public host::Component {
public:
    std::vector<int> PolyIndexes;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("PolyIndexes", &ParticleInfo::PolyIndexes);
    }
};

// Particles that start around `Center` and fly towards it, into the distance. Their memory is reserved in advance.
// Times are in seconds and may come from any clock.
class Perspective2dParticle : public host::Component {
public:
    host::Vec2 Center;
    std::vector<host::Vec2> Degrees;  // ranges of angles at which particles start, in degrees: "from,to"
    std::vector<int> DegreeIndexes;   // indexes of the ranges to use; empty for all
    Ref<UIBatchPolySprite> PolySprite;
    std::vector<Ref<PolyInfo>> Polygons;
    std::vector<Ref<ParticleInfo>> Particles;
    int ParticleUnitCapacity = 2;  // maximum number of pieces per particle
    float FramePerSec = 60, GenerateRandomScale = 1;
    float Density = 0.5f;  // base rate of new particles per second, from CountMin at 0 to CountMax at 1
    float DistanceMin = 2048, DistanceMax = 2048, Z_AxisMin = 2048, Z_AxisMax = 2048;
    int CountMin = 0, CountMax = 30;
    float TimeSecMin = 2, TimeSecMax = 5, Time01CutOut = 0.95f;
    float AccelMin = 1, AccelMax = 1, DecelMin = 1, DecelMax = 1;
    float ForceAlpha = 1;
    bool IsZ_Sorting = false;

    void ResetFactors();        // corrects invalid settings
    void ResetSphereSetting();  // uses the whole circle if no range is set
    void Reset();               // removes all particles and reserves memory for CountMax
    void Clear();
    // Generates one frame's particles: the usual number times a random factor from `minFactor` to `maxFactor`, keeping
    // the total between CountMin and CountMax. With `isRandomTime`, they start somewhere along their path.
    void GenerateParticles(double now, float minFactor, float maxFactor, bool isRandomTime);
    void StartRandom(double now, float minFactor, float maxFactor) {
        GenerateParticles(now, minFactor, maxFactor, true);
    }
    void UpdateParticles(double now, bool isGenerate);
    void RenderParticles();  // adds them to PolySprite; call between its BeginUpdate and EndUpdate
    int Count() const { return pool_.Count(); }

    void OnCreated() override;
    static void VisitFields(auto& visit) {
        using Self = Perspective2dParticle;
        Component::VisitFields(visit), visit("Center", &Self::Center), visit("Degrees", &Self::Degrees);
        visit("DegreeIndexes", &Self::DegreeIndexes), visit("PolySprite", &Self::PolySprite);
        visit("Polygons", &Self::Polygons), visit("Particles", &Self::Particles);
        visit("ParticleUnitCapacity", &Self::ParticleUnitCapacity), visit("FramePerSec", &Self::FramePerSec);
        visit("GenerateRandomScale", &Self::GenerateRandomScale), visit("Density", &Self::Density);
        visit("DistanceMin", &Self::DistanceMin), visit("DistanceMax", &Self::DistanceMax);
        visit("Z_AxisMin", &Self::Z_AxisMin), visit("Z_AxisMax", &Self::Z_AxisMax), visit("CountMin", &Self::CountMin);
        visit("CountMax", &Self::CountMax), visit("TimeSecMin", &Self::TimeSecMin);
        visit("TimeSecMax", &Self::TimeSecMax), visit("Time01CutOut", &Self::Time01CutOut);
        visit("AccelMin", &Self::AccelMin), visit("AccelMax", &Self::AccelMax), visit("DecelMin", &Self::DecelMin);
        visit("DecelMax", &Self::DecelMax), visit("ForceAlpha", &Self::ForceAlpha);
        visit("IsZ_Sorting", &Self::IsZ_Sorting);
    }

private:
    struct Unit {
        const PolyInfo* info = nullptr;
        int sprIdx = 0;
        host::Vec2 size;
        host::Color color;
    };
    struct Particle {
        std::vector<Unit> units;  // the first `count` are in use
        size_t count = 0;
        host::Vec3 start, pos, distance;
        float length = 0;  // length of the path
        float accel = 1, decel = 1, time01 = 0, timeLength = 1;
        double timeStart = 0;
    };
    size_t UnitCount() const { return static_cast<size_t>(std::max(ParticleUnitCapacity, 0)); }
    void CreateParticle(double now, bool isRandomTime);
    void RenderParticle(const Particle& particle, int& nextOrder);
    float RandomBetween(float low, float high) {
        return low + (high - low) * std::uniform_real_distribution<float>()(random_);
    }
    template <class T> const T& PickRandom(const std::vector<T>& list) { return list[random_() % list.size()]; }

    CachedPool<Particle> pool_{[](auto&) { return Particle(); }};
    std::vector<const Particle*> sortedParticles_;
    float carriedFraction_ = 0;  // fraction of a new particle, carried over to the next frame
    std::minstd_rand random_;
};

}
