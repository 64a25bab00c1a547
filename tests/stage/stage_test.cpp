/*
 * Plays through the stage screen as a user would: presses and drags go in, time advances with Run,
 * and the texts on the screen show the outcome. Each test loads the stage anew. One covers the
 * gift popup, the other the scrolling list of songs.
 */
#include "stage/stage.h"

#include "host/layout/layout.h"
#include "support/player.h"

#include <gtest/gtest.h>

namespace velmorine {

class StageTest : public testing::Test {
protected:
    StageTest() { player.Run(); }
    // Members initialize in declaration order, so this registers the stage before `stage` loads
    // its layout.
    const bool registered = (RegisterStage(), true);
    Player player;
    host::SceneObject& stage = player.scene.root.Adopt(host::Load("stage"));
};

TEST_F(StageTest, GiftIsTakenOrLeft) {
    player.Run(0.5);
    player.TakePicture("stage");
    ASSERT_TRUE(player.Press("OpenGift"));
    player.Run(0.5);
    player.TakePicture("gift_popup");
    EXPECT_TRUE(player.Read("message").starts_with("공연을 보러 와 주셔서"));
    EXPECT_FALSE(player.Press("OpenGift"));  // the popup lies over it
    ASSERT_TRUE(player.Press("btnOk"));
    player.Run(0.5);
    EXPECT_EQ(player.Read("news"), "선물을 받았어요!");
    EXPECT_FALSE(player.scene.root.Find("message"));

    player.Press("OpenGift");
    player.scene.root.Find("Popup_Gift")->Destroy();  // taken away unanswered
    player.Run(0.1);
    EXPECT_EQ(player.Read("news"), "선물은 여기서 기다릴게요.");
    player.Press("OpenGift");  // and left open when all ends
}

TEST_F(StageTest, ListScrollsAndItsButtonsAnswer) {
    auto& list = *stage.Find("songs")->Get<host::List>();
    ASSERT_TRUE(player.Press("play"));
    EXPECT_EQ(player.Read("news"), "♪ 네온 타이드");
    // The drag covers 420 - 100 = 320, the expected position, and the unchanged news shows that
    // the button didn't count it as a press.
    player.Drag({1056, 100}, {1056, 420});  // begins on a button, which gives it to the list
    EXPECT_NEAR(list.Position(), 320, 16);
    EXPECT_EQ(player.Read("news"), "♪ 네온 타이드");
    list.JumpTo(9999);
    player.Run();
    player.TakePicture("end_of_list");
    EXPECT_LT(list.object().Find("cells")->children().size(), 13u);
    ASSERT_TRUE(player.Press("play"));
    EXPECT_NE(player.Read("news"), "♪ 네온 타이드");
}

}
