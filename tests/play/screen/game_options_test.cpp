/*
 * Loads the options panel, binds it to the settings and presses its buttons, then compares labels,
 * button states and the global values behind them. The presses build on one another, so their
 * order matters.
 */
#include "play/screen/game_options.h"

#include "native/sound/bgm_player.h"
#include "play/screen/screen_test.h"

namespace velmorine {

TEST_F(ScreenTest, OptionsShowStoredValues) {
    auto& view = *player.scene.root.AddChild(host::LoadLayout("play/control/game_option")).Get<GameOptionView>();
    GameOptions::Bind(view);
    player.Run();
    player.SaveScreenshot("play_options");
    // Each row starts from the value the row before left: four steps of 0.04 lead to 0.16, where
    // the plus button stops being usable, and the note size goes two steps down and two up again.
    const struct {
        const char *button, *label, *expectedText;
        bool isUsable;
    } cases[] = {
        {"btnMusicSyncPlus", "musicSyncValue", "+ 0.04초", true},
        {"btnMusicSyncPlus", "musicSyncValue", "+ 0.08초", true},
        {"btnMusicSyncPlus", "musicSyncValue", "+ 0.12초", true},
        {"btnMusicSyncPlus", "musicSyncValue", "+ 0.16초", false},
        {"btnNoteScaleMinus", "noteScaleValue", "보통", true},
        {"btnNoteScaleMinus", "noteScaleValue", "작게", false},
        {"btnNoteScalePlus", "noteScaleValue", "보통", true},
        {"btnNoteScalePlus", "noteScaleValue", "크게", false},
    };
    for (auto& [button, label, expectedText, isUsable] : cases) {
        SCOPED_TRACE(expectedText);
        EXPECT_TRUE(player.Press(button));
        EXPECT_EQ(player.Read(label), expectedText);
        EXPECT_EQ(view.object().Find(button)->Get<host::Button>()->usable, isUsable);
    }
    EXPECT_FLOAT_EQ(GameControl::NoteScale, 0.9f);
    player.Press("bgmToggle"), player.Press("LiveBackgroundImage"), player.Press("LiveBackgroundImage");
    EXPECT_FALSE(BgmPlayer::isBGM);
    EXPECT_EQ(GAMELIVEMODE_TYPE(GameControl::GameLiveMode), GAMELIVEMODE_TYPE::IMAGE_MODE);
    player.Press("bgmToggle");
    EXPECT_TRUE(BgmPlayer::isBGM);
    // The presses changed stored settings, which would otherwise outlast this test.
    Preferences::DeleteAll();
}

}
