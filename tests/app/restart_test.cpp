/*
 * Runs the whole game with a simulated player and checks what has to survive from one scene to the
 * next: repeated restarts, the drag threshold, whether the device stays awake, and an exception
 * thrown during a frame. The tests first load the game and wait for the title, then change static
 * state and look at the result. The restart test compares its object count and allocated bytes
 * with an earlier round, so anything that a restart leaves behind adds up until the end.
 */
#include "app/game_test.h"
#include "host/canvas/text.h"
#include "host/draw/art.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "state/account/login_control.h"

#include <sanitizer/allocator_interface.h>

namespace velmorine {

// Counts the object itself and all its descendants, so a root with a single childless child gives
// 2.
static int CountObjects(const host::SceneObject& object) {
    int count = 1;
    for (auto& child : object.children()) count += CountObjects(*child);
    return count;
}

TEST_F(GameTest, RestartsRepeatedlyWithoutLeaks) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    const std::string account = LoginControl::AccountCode;
    int objectCount = 0;
    size_t memoryUse = 0;
    for (int restartIndex = 0; restartIndex < 8; ++restartIndex) {
        Popup::Open("Popup_Notice_1Btn", Popup::Param(),
                    [](Popup*, auto&) { FAIL() << "the popup reported a result after a restart"; });
        // The wait grows from 0 to 0.7 seconds, so the restarts meet the popup at different
        // moments of its opening.
        player.Run(restartIndex * 0.1);
        LoginControl::IsFinishedFirstAutoSync = true;
        if (restartIndex == 1) Startup::Close();
        // The second call comes while a restart has already been requested, and must not disturb
        // it.
        Restart::Open(), Restart::Open();
        player.Run(0.1);
        EXPECT_FALSE(SystemControl::IsOpened);
        EXPECT_FALSE(UserControl::IsOpened());
        EXPECT_FALSE(LoginControl::IsFinishedFirstAutoSync);
        EXPECT_LE(CountObjects(player.scene.root), 2);  // the root, and the object that restarts the game
        ASSERT_TRUE(ReachesTitle()) << restartIndex;
        player.Run(1);
        EXPECT_FALSE(Restart::IsRestarting);
        EXPECT_EQ(Popup::OpenCount(), 0);
        EXPECT_EQ(BgmPlayer::Count(), 1);
        EXPECT_EQ(LoginControl::AccountCode.Get(), account);
        // Clearing alone would keep the capacity allocated, and the log's growth would then count
        // as used memory.
        log.lines.clear(), log.lines.shrink_to_fit();
        ASSERT_TRUE(Until(host::IsArtReady));  // images still being decoded would affect the memory usage
        // Earlier rounds may still allocate things that stay for good, so the third round sets the
        // baseline and five more follow before the comparison.
        if (restartIndex == 2)
            objectCount = CountObjects(player.scene.root), memoryUse = __sanitizer_get_current_allocated_bytes();
    }
    EXPECT_EQ(CountObjects(player.scene.root), objectCount);
    EXPECT_NEAR(__sanitizer_get_current_allocated_bytes(), memoryUse, 20'000);
}

TEST_F(GameTest, SongSelectionDetectsDragsEarlier) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    for (const bool isSelectMusicScene : {true, false}) {
        Startup::Instance()->SetDragThreshold(isSelectMusicScene);
        // The threshold is stored in canvas units. At a scale of 2, for example, 2.5 and 10 would
        // give the expected 5 and 20.
        EXPECT_FLOAT_EQ(player.canvas.dragThreshold * player.canvas.scale, isSelectMusicScene ? 5 : 20);
    }
}

TEST_F(GameTest, ScreenMaySleepInMenusAndBackground) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    EXPECT_TRUE(host::Device::staysAwake());
    SystemControl::AppSuspend();
    EXPECT_FALSE(host::Device::staysAwake());
    SystemControl::AppResume();
    EXPECT_TRUE(host::Device::staysAwake());
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby)) << log.lines;
    player.Run(16);
    EXPECT_FALSE(host::Device::staysAwake());
}

TEST_F(GameTest, ContinuesAfterExceptionInFrame) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    SceneControl::OpenCompleteListener = [] { throw std::runtime_error("a broken part"); };
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    player.Run(0.5);
    player.PressKey(host::Key::Escape);  // the back key still works
    // Without this reset, the way to the title would open another scene and throw again, and the
    // listener would outlive this test.
    SceneControl::OpenCompleteListener = {};
    EXPECT_TRUE(ReachesTitle());
    // The exact match also proves that the exception was logged just once.
    EXPECT_EQ(LoggedErrors(), "exception while updating the game: a broken part\n");
}

}
