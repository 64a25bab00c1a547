/*
 * Opens the widgets page from the stage, then presses its Turn and Lock buttons and checks the
 * effect of each.
 */
#include "host/layout/layout.h"
#include "stage/stage.h"
#include "support/player.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(WidgetsPage, OpensOverTheStageAndAnswers) {
    RegisterStage();
    Player player;
    player.scene.root.Adopt(host::Load("stage"));
    player.Run();
    ASSERT_TRUE(player.Press("OpenWidgets"));
    player.Run(0.2);
    player.TakePicture("widgets");
    ASSERT_TRUE(player.Press("Turn"));
    EXPECT_EQ(player.Read("firstText"), "네온 타이드");
    ASSERT_TRUE(player.Press("Lock"));
    player.Run(2);
    player.TakePicture("widgets_locked");
    // Once locked, the page refuses its own Turn button while the stage's button still answers.
    EXPECT_TRUE(player.Press("OpenWidgets"));
    EXPECT_FALSE(player.Press("Turn"));
}

}
