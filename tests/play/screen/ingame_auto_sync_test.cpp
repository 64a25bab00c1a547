#include "play/screen/ingame_auto_sync.h"

#include "play/screen/screen_test.h"

namespace velmorine {

struct CalibrationTest : ScreenTest {
    CalibrationTest() {
        GameControl::Calibration = 0.07f;
        setup.playMode = PLAYMODE_TYPE::AutoSync;
        setup.switches = PlaySwitches::For(setup.playMode, true, false);
        Open();
        EXPECT_TRUE(RunUntil(STATE::ReadyToStart));
        player.Run();
        run = view->object().GetInChildren<IngameAutoSync>();
    }
    ~CalibrationTest() override { GameControl::Calibration = 0; }

    void Play(float lateSec) {  // touches all notes so much late, and waits for the result
        for (bool isDown = false; view->State() == STATE::Running;) {
            bool isNow = false;
            for (auto& note : view->Session().Notes()) {
                const float ahead = (1 - note.PosCali01) * 5 - 1 / 60.f;  // seconds, in the next frame
                isNow |= note.IsPlayNote && note.Judge == JUDGEMENT::None && note.PosCali01 > 0.5f && ahead < -lateSec;
            }
            if (isNow != isDown) Touch(isNow ? host::Touch::Began : host::Touch::Ended, 6);
            else player.Run();
            isDown = isNow;
        }
        player.Run(4);
    }
    Ref<IngameAutoSync> run;
};

TEST_F(CalibrationTest, FindsOutHowLateThePlayerTouches) {
    player.TakePicture("calibration_start");
    EXPECT_TRUE(player.Press("Step1"));
    EXPECT_EQ(view->State(), STATE::Running);
    Play(0.05f);
    player.TakePicture("calibration_result");
    EXPECT_NEAR(run->TotalSyncSec().value(), 0.05, 0.02);
    EXPECT_EQ(run->object().Find("Timing")->Get<host::Text>()->text, "+0.06");
    EXPECT_EQ(player.Read("TotalSync"), "+ 0.06초") << "as each mark has said";
    EXPECT_FLOAT_EQ(GameControl::Calibration, 0.07f) << "until the player accepts the new one";

    EXPECT_FALSE(host::placeOfKey(host::Key::Space)) << "a late one would press what lies there now";
    EXPECT_TRUE(player.Press("OnReplayAndSyncApply"));
    EXPECT_TRUE(host::placeOfKey(host::Key::Space));
    Play(0);
    EXPECT_NEAR(run->TotalSyncSec().value(), 0.05, 0.02);
    EXPECT_TRUE(player.Press("OnSyncAgainOk"));
    player.Run(0.1);
    EXPECT_TRUE(view->object().Find("Step8")->active());
    EXPECT_FALSE(player.Press("OnSyncAgainOk")) << "while it closes";
    player.Run(1);
    EXPECT_FALSE(view->object().Find("Step8")->active());
    EXPECT_FLOAT_EQ(GameControl::Calibration, run->TotalSyncSec().value());
    EXPECT_EQ(events, std::vector{EVENT::DeprecatedInterface_ClearTutorial});
}

TEST_F(CalibrationTest, KeepsTheTimingOfWhoTouchesNothing) {
    EXPECT_TRUE(player.Press("Step1"));
    Play(-0.1f);
    EXPECT_EQ(player.Read("TotalSync"), "- 0.10초");
    EXPECT_TRUE(player.Press("OnSyncAgainRetry"));
    while (view->State() == STATE::Running) player.Run();
    player.Run(4);
    player.TakePicture("calibration_failed");
    EXPECT_FALSE(run->TotalSyncSec()) << "the run before does not count";
    EXPECT_FALSE(player.Press("OnReplayAndSyncApply"));
    EXPECT_TRUE(player.Press("OnSyncAgainOk"));
    player.Run(1);
    EXPECT_FLOAT_EQ(GameControl::Calibration, 0.07f);
    EXPECT_EQ(events, std::vector{EVENT::DeprecatedInterface_ClearTutorial});
}

}
