/*
 * Tests how deviations of touches become a timing offset, and how moving the notes by that offset
 * makes the same late touches accurate. It also covers the lookup of special note appearances by
 * slot.
 */
#include "play/rules/calibration.h"

#include "play/rules/ingame_loading_gem_data.h"
#include "play/rules/play_test.h"

namespace velmorine {

TEST(Calibration, IgnoresOutliers) {
    const auto offset = [](std::vector<float> deviations) { return CalibrationOffset(deviations); };
    // The plain mean would be 0.27 / 6 = 0.045, so 0.3 must not pull the result.
    EXPECT_NEAR(offset({0.03f, -0.05f, 0, 0.3f, -0.02f, 0.01f}).value(), 0.005f, 1e-6);
    EXPECT_NEAR(offset({0.07f, 0.07f, 0.07f, 0.07f}).value(), 0.07f, 1e-6);
    // Widely scattered values give no offset, nor do three values, even if equal.
    EXPECT_FALSE(offset({0, 0.1f, 0.2f, 0.3f, 0.4f}));
    EXPECT_FALSE(offset({0, 0, 0}));
}

TEST_F(PlayTest, CalibrationCorrectsLateTouches) {
    setup.playMode = PLAYMODE_TYPE::AutoSync;
    setup.flags = PlayFlags::ForMode(setup.playMode, true, false);
    for (int i = 1; i <= 6; ++i) AddNote(static_cast<float>(i), 0);
    Start();
    const auto play = [&] {
        for (int i = 1; i <= 6; ++i) Tap(static_cast<float>(i) + 0.06f, 0);
        now = 0, RunTo(7);
        std::vector<float> deviations;
        for (auto& note : session->Notes()) deviations.push_back(TouchDeviation(context, note).value_or(0));
        return CalibrationOffset(deviations).value_or(0);
    };
    const float offset = play();
    EXPECT_NEAR(offset, 0.06f, 0.004f);
    EXPECT_EQ(State().JudgementCount[2], 6);

    // Moving the notes by about 0.06 s turns the same touches from Perfect into Super Perfect.
    session->ResyncNotes(0, offset), session->Reset();
    EXPECT_NEAR(play(), 0, 0.004f);
    EXPECT_EQ(State().JudgementCount[3], 6);
}

TEST(SpecialNotes, FindsAppearanceBySlot) {
    auto appearances =
        IngameLoadingGemData::Parse(R"([{"slot": 2, "isActive": true, "animation": [1, 2]}, {"slot": 4}])");
    ASSERT_TRUE(appearances.Find(2));
    EXPECT_EQ(appearances.Find(2)->animation, (std::vector{1, 2}));
    EXPECT_FALSE(appearances.Find(3));
    appearances.Clear();
    // The cleared slot can still be found, but is inactive.
    EXPECT_FALSE(appearances.Find(2)->isActive);
}

}
