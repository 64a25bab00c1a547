#pragma once
#include "shared_ui/shared_ui_test.h"
#include "support/game_server.h"

namespace velmorine {

// Tests screens and popups with a signed-in player and a server whose responses are set by the test:
//     Answer(-6001);  // response to the next request
//     Press("btnOk");
//     EXPECT_EQ(TakeMethods(), "buyHeadphone ");
struct ServedUiTest : SharedUiTest, GameServer {
    void Press(const char* name, double seconds = 0.5) {
        EXPECT_TRUE(player.Press(name)) << name;
        player.Run(seconds);
    }
};

}
