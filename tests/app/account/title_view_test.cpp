/*
 * Checks that the title view's parts start hidden and follow the calls that show and hide them,
 * and that the tutorial check refuses to run without a scene. The view is loaded from its real
 * layout and needs a frame after each group of calls before its state is checked.
 */
#include "screens/account/title_view.h"

#include "host/draw/texture.h"
#include "shell/scene/scene_control.h"
#include "state/account/tutorial_control.h"
#include "support/served_ui.h"

namespace velmorine {

TEST_F(ServedUiTest, TitleViewShowsAndHidesItsParts) {
    host::Register<TitleView>("TitleView");
    auto& view = *player.scene.root.AddChild(host::LoadLayout("account/TitleScene")).Get<TitleView>();
    player.Run();
    EXPECT_FALSE(view.IsShowTitleIntro() || view.IsShowUserID() || view.titleBackGround->object().isActive());
    view.titleBackGround->texture = host::Texture::CreateRenderTarget(1200, 640);
    view.ShowIntro(), view.ShowVersion("1.0"), view.ShowUserID("7"), view.ShowButtons(true);
    player.Run();
    EXPECT_TRUE(view.IsShowTitleIntro() && view.IsShowVersion() && view.IsShowUserID());
    // The background takes its width from the texture assigned above.
    EXPECT_EQ(view.titleBackGround->object().box.size.x, 1200);
    EXPECT_TRUE(player.Press("transferButton"));
    // An empty user ID hides that part, so it needs no method of its own for this.
    view.HideIntro(), view.HideVersion(), view.ShowUserID(""), view.HideButton();
    player.Run();
    EXPECT_FALSE(view.IsShowTitleIntro() || view.IsShowVersion() || view.IsShowUserID());
    EXPECT_FALSE(player.Press("transferButton"));
}

TEST_F(ServedUiTest, CheckingTutorialStateRequiresScene) {
    ASSERT_FALSE(SceneControl::SceneInstance());
    EXPECT_THROW(TutorialControl::CheckTutorialState(), std::logic_error);
}

}
