/*
 * Opens each popup in the showcase's list once per button, presses that button, and requires that
 * nothing stays open and no unexpected error is logged. All rounds share one running game, so each
 * must leave it usable for the next.
 */
#include "shell/showcase.h"

#include "app/game_test.h"

namespace velmorine {

TEST_F(GameTest, AllPopupsOpenAndClose) {
    servers.reset(), servers.emplace(true);  // a server on which new players own many items
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    for (auto& [name, open] : Showcase::popups)
        for (const char* button : {"btnOk", "btnCancel", "btnClose"}) {
            if (button != std::string("btnOk") && Showcase::dailyPopups.contains(name)) continue;
            log.lines.clear();
            SCOPED_TRACE(name + " " + button);
            open();
            ASSERT_TRUE(Until([] { return Popup::Focused(); }));
            player.Run(0.5);
            if (button == std::string("btnOk")) {
                player.SaveScreenshot("popup_" + name);
                EXPECT_TRUE(player.IsFullyRepainted());
            }
            player.Press(button);
            player.Run(0.5);
            // The server correctly rejects an empty transfer code.
            static const std::regex refused("Account.prepareTransfer: code -5203, .*\n");
            EXPECT_EQ(std::regex_replace(LoggedErrors(), refused, ""), "");
            // A button may have asked the game to quit, but the remaining popups still need it.
            host::Device::mustQuit = false;
            // Closing a popup can bring up another one, hence up to three attempts.
            for (int tries = 0; Popup::Focused() && tries < 3; ++tries) Popup::CloseAll(true), player.Run(0.5);
            ASSERT_EQ(Popup::OpenCount(), 0);
            if (Restart::IsRestarting) ASSERT_TRUE(ReachesTitle());
        }
}

}
