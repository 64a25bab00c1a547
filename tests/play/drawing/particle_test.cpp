/*
 * Tests the 2D particle effect without looking at pixels. The fixture puts a sprite batch, one
 * polygon and one particle description on a scene object, and MakeParticle adds a component that
 * refers to them. Draw runs a single rendering pass and reduces each sprite record to its leading
 * edge, so the tests can compare counts, directions, distances and heights as plain numbers.
 */
#include "play/drawing/perspective2d_particle.h"

#include <gtest/gtest.h>

#include <numbers>

namespace velmorine {

struct ParticleTest : testing::Test {
    ParticleTest() {
        object.Add<UIBatchPolySprite>([](auto& sprites) {
            sprites.SpriteNames = {"white"};
            sprites.UVSets = {{.Index = 0}};
        });
        // Equal minimum and maximum sizes make every quad 10 high when it starts, which the
        // shrinking test relies on.
        object.Add<PolyInfo>(
            [](PolyInfo& polygon) { polygon.SpriteIndexes = {0}, polygon.SizeMin = polygon.SizeMax = {1, 10}; });
        object.Add<ParticleInfo>([](ParticleInfo& info) { info.PolyIndexes = {0}; });
    }
    // `fill` comes last in the setup callback, so it can override anything set before it.
    // OnCreated is called by hand after that, so it starts from the test's settings.
    Perspective2dParticle& MakeParticle(const std::function<void(Perspective2dParticle&)>& fill = {}) {
        auto& sprites = *object.Get<UIBatchPolySprite>();
        auto& newParticle = object.Add<Perspective2dParticle>([&](Perspective2dParticle& particle) {
            particle.PolySprite = sprites;
            particle.Polygons = {object.Get<PolyInfo>()}, particle.Particles = {object.Get<ParticleInfo>()};
            // Calling an empty std::function would throw, and most tests pass none.
            if (fill) fill(particle);
        });
        sprites.Reset(), newParticle.OnCreated();
        return newParticle;
    }
    // The leading edge of a drawn quad: its distance from the centre, its height, and its direction in degrees.
    struct Head {
        float distance, height, degree;
    };
    std::vector<Head> Draw(Perspective2dParticle& particle) {
        std::vector<const IBatchSpritable*> records;
        // The particles must be rendered between BeginUpdate and EndUpdate, and EndUpdate hands
        // over the collected sprites.
        particle.PolySprite->BeginUpdate();
        particle.RenderParticles();
        particle.PolySprite->EndUpdate(records);
        std::vector<Head> heads;
        for (auto* record : records) {
            // Corners (100, -5) and (100, 5) give the middle (100, 0), so distance 100, height 10
            // and direction 0.
            const host::Vec2 firstCorner = record->GetPosition(0), secondCorner = record->GetPosition(1),
                             middle = (firstCorner + secondCorner) * 0.5f;
            heads.push_back({std::hypot(middle.x, middle.y), secondCorner.y - firstCorner.y,
                             std::atan2(middle.y, middle.x) * 180 / std::numbers::pi_v<float>});
        }
        return heads;
    }
    host::SceneObject object;
};

TEST_F(ParticleTest, LimitsNumberOfParticles) {
    auto& particle = MakeParticle();
    // Of 100 requested particles, only 25 come into being. Ten seconds of updates may change that
    // number, but not beyond 30.
    particle.StartRandom(0, 100, 100);
    EXPECT_EQ(particle.Count(), 25);
    for (int frame = 0; frame < 600; ++frame) {
        particle.UpdateParticles(frame / 60.0, true);
        ASSERT_LE(particle.Count(), 30);
    }
    EXPECT_GT(particle.Count(), 5);
    particle.UpdateParticles(100, false);
    EXPECT_EQ(particle.Count(), 0);
}

TEST_F(ParticleTest, ShapesAndDirectionsCanChange) {
    auto& particle = MakeParticle(
        [](Perspective2dParticle& newParticle) { newParticle.Degrees = {{0, 10}, {90, 100}, {180, 190}}; });
    object.Get<ParticleInfo>()->PolyIndexes = {0, 0, 0};
    particle.GenerateParticles(0, 40, 40, false);
    EXPECT_EQ(Draw(particle).size(), 10 * 2u);
    // Index 1 selects the range from 90 to 100 degrees, so each direction must lie within 5 of 95;
    // the extra 0.1 allows for rounding.
    particle.ParticleUnitCapacity = 3, particle.DegreeIndexes = {1};
    particle.Reset();
    EXPECT_EQ(particle.Count(), 0);
    particle.GenerateParticles(0, 40, 40, false);
    const auto heads = Draw(particle);
    EXPECT_EQ(heads.size(), 10 * 3u);
    for (auto& [distance, height, degree] : heads) EXPECT_NEAR(degree, 95, 5.1f);
}

TEST_F(ParticleTest, CorrectsInvalidSettings) {
    auto& particle = MakeParticle();
    auto& polygon = *object.Get<PolyInfo>();
    particle.CountMin = 40, particle.FramePerSec = -1, polygon.ColorInTime01 = -1, polygon.ColorOutTime01 = 2;
    particle.ResetFactors();
    EXPECT_EQ(particle.CountMax, 40);
    EXPECT_EQ(particle.FramePerSec, 30);
    EXPECT_EQ(polygon.ColorInTime01, 0);
    EXPECT_EQ(polygon.ColorOutTime01, 1);
}

TEST_F(ParticleTest, ParticlesAccelerateToCentreAndShrink) {
    auto& particle = MakeParticle([](Perspective2dParticle& newParticle) {
        // With one particle that lives for a second, the first record belongs to the same particle
        // in each frame.
        newParticle.CountMin = newParticle.CountMax = 1;
        newParticle.AccelMin = newParticle.AccelMax = 2;
        newParticle.TimeSecMin = newParticle.TimeSecMax = 1;
    });
    particle.UpdateParticles(0, true);
    const auto [startDistance, startHeight, direction] = Draw(particle).at(0);
    EXPECT_NEAR(startDistance, 2048, 1);
    EXPECT_NEAR(startHeight, 10, 0.01f);
    float previousDistance = startDistance;
    for (double now = 0.1; now < 0.9; now += 0.1) {
        particle.UpdateParticles(now, false);
        const auto [distance, currentHeight, degree] = Draw(particle).at(0);
        EXPECT_NEAR(degree, direction, 0.1f);
        EXPECT_LT(distance, previousDistance);
        // Height shrinks in proportion to distance: at 1024, half the way, the quad is 5 high.
        EXPECT_NEAR(currentHeight / startHeight, distance / startDistance, 0.01f);
        // Uniform motion would leave only 0.6 of the distance at 0.4 s and fail here.
        if (now < 0.45) EXPECT_GT(distance, startDistance * 0.75f);  // the particle is slow at first
        previousDistance = distance;
    }
}

}
