/*
 * Plays the calibration mode with touches that are late or early by a known time and checks the
 * delay it measures, shows and finally stores. The fixture opens the play and waits until it is
 * ready to start; a test then presses the start button, lets Play touch the notes and answers the
 * popup. The stored calibration must change only when the player accepts a result.
 */
#include "play/screen/ingame_auto_sync.h"

#include "play/screen/screen_test.h"

namespace velmorine {

struct CalibrationTest : ScreenTest {
    CalibrationTest() {
        // A start value other than 0 lets the tests tell an untouched setting from a newly stored
        // one.
        GameControl::Calibration = 0.07f;
        setup.playMode = PLAYMODE_TYPE::AutoSync;
        setup.flags = PlayFlags::ForMode(setup.playMode, true, false);
        Open();
        EXPECT_TRUE(RunUntil(STATE::ReadyToStart));
        player.Run();
        calibration = view->object().GetInChildren<IngameAutoSync>();
    }
    ~CalibrationTest() override { GameControl::Calibration = 0; }

    void Play(float lateSec, int touches = 8) {  // touches the first `touches` notes, each `lateSec` late
        for (bool isDown = false; view->State() == STATE::Running;) {
            float overdueSec = -1;  // how many seconds late a touch will be in the next frame; negative if none is due
            for (auto& note : view->Session().Notes()) {
                // PosCali01 gains 1 in 5 seconds and is 1 when the note is due. At 0.99 the note
                // is 0.05 s away, or 0.033 s in the next frame; with a lateSec of -0.105 its touch
                // is then 0.072 s overdue.
                const float secSinceNote = 1 / 60.f - (1 - note.PosCali01) * 5;  // as of the next frame
                if (note.IsPlayNote && note.Judge == JUDGEMENT::None && note.PosCali01 > 0.5f)
                    overdueSec = std::max(overdueSec, secSinceNote - lateSec);
            }
            const bool isTouchDue = overdueSec >= 0 && touches > 0;
            // The overdue time goes into the touch's timestamp, so the delay is exact although
            // frames are 1/60 s apart. The finger must lift in a frame of its own before it can
            // touch the next note.
            if (isTouchDue && !isDown) Touch(host::Touch::Began, 6, overdueSec), --touches;
            else if (isDown && !isTouchDue) Touch(host::Touch::Ended, 6);
            else player.Run();
            isDown = isTouchDue;
        }
        player.Run(4);
    }
    Ref<IngameAutoSync> calibration;
};

TEST_F(CalibrationTest, MeasuresDelayOfTouches) {
    player.SaveScreenshot("calibration_start");
    EXPECT_TRUE(player.Press("Step1"));
    EXPECT_EQ(view->State(), STATE::Running);
    Play(0.055f);
    player.SaveScreenshot("calibration_result");
    EXPECT_NEAR(calibration->TotalSyncSec().value(), 0.055, 0.002);
    // Two decimals are shown and the rest is cut off, so 0.055 doesn't become 0.06.
    EXPECT_EQ(calibration->object().Find("Timing")->Get<host::Text>()->text, "+0.05");
    EXPECT_EQ(player.Read("TotalSync"), "+ 0.05초") << "the same value as for each note";
    EXPECT_FLOAT_EQ(GameControl::Calibration, 0.07f) << "until the player accepts the new value";

    EXPECT_FALSE(host::getKeyPosition(host::Key::Space)) << "a late key press would touch a button there";
    EXPECT_TRUE(player.Press("OnReplayAndSyncApply"));
    EXPECT_TRUE(host::getKeyPosition(host::Key::Space));
    Play(0);
    // These touches are on time by the applied value, so the total stays at the first attempt's
    // 0.055.
    EXPECT_NEAR(calibration->TotalSyncSec().value(), 0.055, 0.002);
    EXPECT_TRUE(player.Press("OnSyncAgainOk"));
    player.Run(0.1);
    EXPECT_TRUE(view->object().Find("Step8")->isActive());
    EXPECT_FALSE(player.Press("OnSyncAgainOk")) << "the popup is closing";
    player.Run(1);
    EXPECT_FALSE(view->object().Find("Step8")->isActive());
    EXPECT_FLOAT_EQ(GameControl::Calibration, calibration->TotalSyncSec().value());
    EXPECT_EQ(events, std::vector{EVENT::DeprecatedInterface_ClearTutorial});
}

TEST_F(CalibrationTest, CountsOnlyTouchedNotes) {
    EXPECT_TRUE(player.Press("Step1"));
    Play(-0.105f, 6);
    EXPECT_EQ(player.Read("TotalSync"), "- 0.10초");
    EXPECT_TRUE(player.Press("OnSyncAgainRetry"));
    Play(-0.005f, 4);
    EXPECT_EQ(calibration->object().Find("Timing")->Get<host::Text>()->text, "+0.00");
    EXPECT_EQ(player.Read("TotalSync"), "+ 0.00초");
    EXPECT_TRUE(player.Press("OnSyncAgainRetry"));
    // Four touches were enough above, three are not.
    Play(-0.005f, 3);
    player.SaveScreenshot("calibration_failed");
    EXPECT_FALSE(calibration->TotalSyncSec()) << "too few notes, and the previous attempt doesn't count";
    EXPECT_FALSE(player.Press("OnReplayAndSyncApply"));
    EXPECT_TRUE(player.Press("OnSyncAgainOk"));
    player.Run(1);
    EXPECT_FLOAT_EQ(GameControl::Calibration, 0.07f);
    EXPECT_EQ(events, std::vector{EVENT::DeprecatedInterface_ClearTutorial});
}

}
