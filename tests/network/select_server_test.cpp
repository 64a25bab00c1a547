#include "network/register.h"
#include "network/select_server_popup.h"
#include "shell/shell_test.h"
#include "support/layouts.h"

namespace velmorine {

class SelectServerTest : public ShellTest {
protected:
    SelectServerTest() { RegisterNetwork(); }
};

TEST_F(SelectServerTest, LetsTestersChooseServer) {
    EXPECT_EQ(FindLayoutErrors(player, "network"), "");
    SelectServerPopup::Result chosen;
    player.scene.routines.Start([](SelectServerPopup::Result* chosen) -> host::Routine {
        *chosen = co_await Show<SelectServerPopup>();
    }(&chosen));
    player.Run(0.5);
    player.Press("btnOk"), player.Run(0.5);  // has no effect: nothing is selected yet
    EXPECT_EQ(Popup::OpenCount(), 1);
    EXPECT_TRUE(player.Press("2"));
    EXPECT_TRUE(player.Press("redirectServer"));
    player.Type("http://localhost"), player.SaveScreenshot("select_server"), player.Stroke(host::Key::Return);
    player.Run(0.5);
    EXPECT_EQ(chosen.serverType, ServerType::Qa);
    EXPECT_EQ(chosen.redirectServer, "http://localhost");
}

}
