#include "play/drawing/perspective2d_particle.h"

#include <gtest/gtest.h>

namespace velmorine {

struct ParticleTest : testing::Test {
    ParticleTest() {
        object.Add<UIBatchPolySprite>([](auto& sprites) {
            sprites.SpriteNames = {"white"};
            sprites.UVSets = {{.Index = 0}};
        });
        object.Add<PolyInfo>(
            [](PolyInfo& piece) { piece.SpriteIndexes = {0}, piece.SizeMin = piece.SizeMax = {1, 10}; });
        object.Add<ParticleInfo>([](ParticleInfo& kind) { kind.PolyIndexes = {0}; });
    }
    Perspective2dParticle& Make(const std::function<void(Perspective2dParticle&)>& fill = {}) {
        auto& sprites = *object.Get<UIBatchPolySprite>();
        auto& made = object.Add<Perspective2dParticle>([&](Perspective2dParticle& particle) {
            particle.PolySprite = sprites;
            particle.Polygons = {object.Get<PolyInfo>()}, particle.Particles = {object.Get<ParticleInfo>()};
            if (fill) fill(particle);
        });
        sprites.Reset(), made.Created();
        return made;
    }
    // Of the quads that are drawn: where its head is, and how high it is there.
    std::vector<std::pair<float, float>> Draw(Perspective2dParticle& particle) {
        std::vector<const UIBatchSprite::Record*> records;
        particle.PolySprite->BeginUpdate();
        particle.RenderParticles();
        particle.PolySprite->EndUpdate(records);
        std::vector<std::pair<float, float>> heads;
        for (auto* record : records)
            heads.emplace_back(std::hypot(record->pos[0].x, (record->pos[0].y + record->pos[1].y) / 2),
                               record->pos[1].y - record->pos[0].y);
        return heads;
    }
    host::SceneObject object;
};

TEST_F(ParticleTest, NoMoreThanThereIsRoomFor) {
    auto& particle = Make();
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

TEST_F(ParticleTest, SettingsAreBroughtIntoTheirRanges) {
    auto& particle = Make();
    auto& piece = *object.Get<PolyInfo>();
    particle.CountMin = 40, particle.FramePerSec = -1, piece.ColorInTime01 = -1, piece.ColorOutTime01 = 2;
    particle.ResetFactors();
    EXPECT_EQ(particle.CountMax, 40);
    EXPECT_EQ(particle.FramePerSec, 30);
    EXPECT_EQ(piece.ColorInTime01, 0);
    EXPECT_EQ(piece.ColorOutTime01, 1);
}

TEST_F(ParticleTest, TheyRushToTheMiddleAndShrink) {
    auto& particle = Make([](Perspective2dParticle& each) {
        each.CountMin = each.CountMax = 1;
        each.AccelMin = each.AccelMax = 2;
        each.TimeSecMin = each.TimeSecMax = 1;
    });
    particle.UpdateParticles(0, true);
    auto [start, height] = Draw(particle).at(0);
    EXPECT_NEAR(start, 2048, 1);
    EXPECT_NEAR(height, 10, 0.01f);
    float last = start;
    for (double now = 0.1; now < 0.9; now += 0.1) {
        particle.UpdateParticles(now, false);
        const auto [at, high] = Draw(particle).at(0);
        EXPECT_LT(at, last);
        EXPECT_NEAR(high / height, at / start, 0.01f);
        if (now < 0.45) EXPECT_GT(at, start * 0.75f);  // slowly at first
        last = at;
    }
}

}
