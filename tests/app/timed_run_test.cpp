#include "app/timed_run.h"

#include "app/game_test.h"
#include "shell/showcase.h"

namespace velmorine {

// The time limit only starts once the popup is visible, so that screenshots show it. If the popup never opens, the
// error message names it.
TEST_F(GameTest, ScreenshotWaitsForPopup) {
    const struct {
        Showcase::OpenFunction open;
        double openTimeout;
        const char* error;
    } cases[] = {{Showcase::popups["Exit"], 1e9, ""},
                 {Showcase::popups["CollectEventOpenGeneral"], 60, ""},  // closes by itself before the time is up
                 {[] {}, 5, "the popup Exit didn't open"},
                 {[] { Popup::Open("Popup_Broken", Popup::Param()); }, 1e9, "the popup Exit didn't open"}};
    Options options;
    options.maxSeconds = 2, options.popupName = "Exit";
    for (auto& [open, openTimeout, error] : cases) {
        SCOPED_TRACE(error);
        Showcase::onTitleReady = open;
        Startup::StartSceneType = SCENE_TYPE::Title;
        SystemControl::IsOpened ? Restart::Open() : Startup::Load();
        TimedRun timedRun(options);
        TimedRun::openTimeout = openTimeout;
        int popupFrames = 0;  // frames with an open popup
        for (int frames = 0; frames < 6000 && !timedRun.CheckIfOver(); ++frames)
            player.Run(), popupFrames += Popup::Focused() != nullptr;
        EXPECT_EQ(timedRun.error(), error);
        EXPECT_EQ(popupFrames >= 60, timedRun.error().empty()) << popupFrames;
    }
    TimedRun::openTimeout = 120;
}

}
