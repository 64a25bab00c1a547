/*
 * Chooses a server in the selection popup through `player` and checks that both the chosen type
 * and the typed address come back in the result.
 */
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
    SelectServerPopup::Result result;
    // Passed as a parameter, since captures would be gone when the coroutine resumes.
    player.scene.routines.Start([](SelectServerPopup::Result* result) -> host::Routine {
        *result = co_await Show<SelectServerPopup>();
    }(&result));
    player.Run(0.5);
    player.Press("btnOk"), player.Run(0.5);  // has no effect: nothing is selected yet
    EXPECT_EQ(Popup::OpenCount(), 1);
    EXPECT_TRUE(player.Press("2"));
    EXPECT_TRUE(player.Press("redirectServer"));
    // The text goes to the field pressed just before, and Return confirms the popup in place of
    // `btnOk`.
    player.Type("http://localhost"), player.SaveScreenshot("select_server"), player.PressKey(host::Key::Return);
    player.Run(0.5);
    EXPECT_EQ(result.serverType, ServerType::Qa);
    EXPECT_EQ(result.redirectServer, "http://localhost");
}

}
