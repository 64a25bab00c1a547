/*
 * Checks when the tutorial help opens, how its pages are turned and when it counts as read. The
 * fixture brings the game to the title screen, and SkipsHelp asks for the help of one screen and
 * reports whether the request ended without a popup. The tests then turn pages with the popup's
 * buttons. Control's state is static, so a test that changes its version has to restore it.
 */
#include "app/game_test.h"
#include "host/canvas/button.h"
#include "shell/presenter/presenter_factory.h"
#include "state/account/tutorial_help_control.h"
#include "state/stage/direct_song_start.h"

namespace velmorine {

using Control = TutorialHelpControl;

struct TutorialHelpTest : GameTest {
    using enum Control::STATE;
    TutorialHelpTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        Control::isShown = true;
    }
    // Returns true if no help opens, for example because the player has already read it.
    bool SkipsHelp(Control::STATE state) {
        // Shared with the callback, which can still run after this method has returned: if help
        // opens, the result arrives only when the player closes it.
        const auto isOver = std::make_shared<bool>();
        PresenterFactory::Open(PresenterFactory::Type::TutorialHelp, TutorialHelpParam{state},
                               [isOver](auto& result) { *isOver = result.isOk; });
        EXPECT_TRUE(Until([&] { return *isOver || Popup::Focused(); }));
        player.Run(0.5);
        return *isOver;
    }
    bool IsUsable(const char* name) { return player.scene.root.Find(name)->Get<host::Button>()->IsUsable(); }
    void Press(const char* name) {
        EXPECT_TRUE(player.Press(name));
        player.Run(0.7);
    }
};

TEST_F(TutorialHelpTest, ShowsHelpUntilAllPagesAreRead) {
    EXPECT_FALSE(SkipsHelp(InGame));  // this screen has two help pages
    player.SaveScreenshot("tutorial_help");
    // On the first page there is nothing to go back to, so the button is disabled. From the second
    // page it leads back to the first.
    EXPECT_FALSE(IsUsable("btnCancel"));
    Press("btnOk");
    EXPECT_TRUE(IsUsable("btnCancel"));
    Press("btnCancel");
    EXPECT_FALSE(IsUsable("btnCancel"));
    // Escape must neither close the help nor turn the page: the next OK still leads from the first
    // page to the second.
    player.PressKey(host::Key::Escape);
    player.Run(0.5);
    Press("btnOk");
    EXPECT_TRUE(IsUsable("btnCancel"));
    // Seeing the last page isn't enough. Help counts as read only after OK is pressed there.
    EXPECT_FALSE(Control::GetCompleted(InGame));
    Press("btnOk");
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_TRUE(SkipsHelp(InGame));

    // A higher version makes help that was already read open again.
    ++Control::InGameVersion;
    EXPECT_FALSE(SkipsHelp(InGame));
    --Control::InGameVersion;
}

TEST_F(TutorialHelpTest, EscapeDoesNotPauseSongBehindHelp) {
    DirectSongStart::Start(1, Difficult::EASY);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame) && Until([] { return Popup::Focused(); })) << log.lines;
    player.Run(0.5);
    // Pressed while the help covers the song. Once both pages are confirmed, no pause popup may
    // appear, neither behind the help nor belatedly.
    player.PressKey(host::Key::Escape);
    player.Run(0.5);
    Press("btnOk"), Press("btnOk");
    EXPECT_TRUE(Until([] { return Popup::OpenCount() == 0; }));
    EXPECT_FALSE(IsVisible("PopupPause"));
    player.Run(5);
    // The same key does pause the song once the help is gone, which shows that the earlier press
    // was held back by the help.
    player.PressKey(host::Key::Escape);
    player.Run(0.5);
    EXPECT_TRUE(IsVisible("PopupPause"));
}

TEST_F(TutorialHelpTest, PostponesHelpIfImagesAreUnavailable) {
    // Without the stored files and the server, the pictures can't be loaded. The request must
    // still end with a positive result, and the help stays unread so that it can be shown another
    // time.
    std::filesystem::remove_all(Folders::persistent + "qv");
    LoseServer();
    EXPECT_TRUE(SkipsHelp(Shop));
    EXPECT_FALSE(Control::GetCompleted(Shop));
}

TEST_F(TutorialHelpTest, AllScreensHaveHelpInEveryLanguage) {
    // Counts through the states by number, so Album has to stay the last one and the values must
    // have no gaps.
    for (int state = 0; state <= int(Album); ++state)
        for (const Language language : {Language::Korean, Language::Japanese, Language::English, Language::Spanish}) {
            const auto* pictures = Control::FindFullImages(Control::STATE(state), language);
            ASSERT_TRUE(pictures);
            EXPECT_FALSE(pictures->empty()) << state;
        }
    Control::Close();
    EXPECT_FALSE(Control::FindFullImages(Lobby, Language::Korean));
}

}
