/*
 * Checks the fever and life gauges by passing levels and values straight to
 * `RenderFeverAndLifeGauge`, with no notes played. The gauge at index 0 shows life, those above it
 * the fever levels. The main gauges take a new value at once, while effects and the display of
 * lost life need time, which the tests let pass with `RunTo`.
 */
#include "play/drawing/ingame_renderer_test.h"

namespace velmorine {

struct GaugesTest : IngameRendererTest {
    float GaugeOf(int level) {
        auto& effect = *player.scene.root.Find("FeverFxs[" + std::to_string(level) + "]")->Get<FeverFx>();
        return effect.Gauge->Value();
    }
    std::string Title() { return Get<UISprite>("FeverText").spriteName; }
};

TEST_F(GaugesTest, EachFeverLevelFillsItsGauge) {
    Start();
    EXPECT_EQ(renderer->FeverLevel, 1);
    EXPECT_EQ(GaugeOf(0), 1);

    // A fever level fills the gauges below it: FeverEx2 at 0.5 leaves indexes 0 to 3 at 1 and puts
    // 0.5 into index 4.
    renderer->RenderFeverAndLifeGauge(FEVER::FeverEx2, 0.5f, true);
    for (int level = 0; level < 4; ++level) EXPECT_EQ(GaugeOf(level), 1) << level;
    EXPECT_EQ(GaugeOf(4), 0.5f);
    EXPECT_EQ(Title(), "word/rave_4");
    EXPECT_EQ(CountActive("TopRaveBonusBase"), 1);
    EXPECT_EQ(CountActive("TopRaveBonusText"), 1);
    EXPECT_EQ(CountActive("ColorBgs"), 0);

    renderer->RenderFeverAndLifeGauge(FEVER::FeverFinal, 0, false);
    EXPECT_EQ(CountActive("ColorBgs"), 1);
    RunTo(2);
    renderer->RenderFeverAndLifeGauge(FEVER::LifeGauge, 0.8f, false);
    RunTo(2.1f);
    EXPECT_FLOAT_EQ(GaugeOf(0), 0.8f);
    EXPECT_GT(Get<UIFrameAnimationGauge>("LifeGaugeEraseBack").Value(), 0.9f) << "lost life stays visible for a while";
    RunTo(8);  // by now, the fever effects have faded out and lost life is no longer shown
    EXPECT_FLOAT_EQ(Get<UIFrameAnimationGauge>("LifeGaugeEraseBack").Value(), 0.8f);
    for (int level = 1; level < 6; ++level) EXPECT_EQ(GaugeOf(level), 0) << level;
    EXPECT_FLOAT_EQ(GaugeOf(0), 0.8f);
    EXPECT_EQ(Title(), "word/rave_0");
    EXPECT_EQ(CountActive("ColorBgs"), 0);
    EXPECT_EQ(CountActive("UltraRaveParticles[0]"), 0);
}

TEST_F(GaugesTest, LostLifeRunsOutBehindGauge) {
    Start();
    const auto& lostLifeGauge = Get<UIFrameAnimationGauge>("LifeGaugeEraseBack");
    for (int remainingNotes = 35; remainingNotes >= 0; --remainingNotes) {  // the player misses one note after another
        // Each miss takes 1/35 of the life, about 0.029, every 0.4 s. The display of lost life may
        // lag by less than 0.1, or three and a half misses, so its delay must not start afresh
        // with each miss.
        const float life = static_cast<float>(remainingNotes) / 35;
        renderer->RenderFeverAndLifeGauge(FEVER::LifeGauge, life, false);
        RunTo(now + 0.4f);
        EXPECT_LT(lostLifeGauge.Value(), life + 0.1f) << life;
    }
    // No frame runs between these two calls, so the display has to drop to 0 within the call
    // itself instead of running out over time.
    renderer->RenderFeverAndLifeGauge(FEVER::LifeGauge, 1, true);
    renderer->RenderFeverAndLifeGauge(FEVER::LifeGauge, 0, false);
    EXPECT_EQ(lostLifeGauge.Value(), 0) << "even if all life is lost at once";
}

TEST_F(GaugesTest, SirenAppearsInLastThirdOfLife) {
    Start();
    // The limit lies between 0.3333 and 0.3334. The last value goes back up to 0.4 to check that
    // the siren also disappears again.
    for (auto [life, sirenCount] : {std::pair(0.5f, 0), {0.3334f, 0}, {0.3333f, 1}, {0.1f, 1}, {0.4f, 0}}) {
        renderer->RenderFeverAndLifeGauge(FEVER::LifeGauge, life, true);
        EXPECT_EQ(CountActive("GaugeSiren"), sirenCount) << life;
    }
}

}
