/*
 * Opens the real error popup for each listed kind of trouble, then the server selection popup, and
 * presses buttons through `player` as a user would. Both tests rely on `RegisterNetwork` having
 * run in the fixture's constructor, and let `player` run between an action and the check of its
 * effect.
 */
#include "network/error_ui.h"

#include "network/register.h"
#include "network/select_server_popup.h"
#include "shell/shell_test.h"
#include "support/layouts.h"

namespace velmorine {

class ErrorUiTest : public ShellTest {
protected:
    ErrorUiTest() { RegisterNetwork(); }
};

TEST_F(ErrorUiTest, TellsEveryTrouble) {
    const std::pair<ServerTrouble, const char*> troubles[] = {
        {ServerTrouble::BANNED, ""},
        {ServerTrouble::SIGNED_IN_ELSEWHERE, ""},
        {ServerTrouble::NO_ANSWER, "-32003"},
        {ServerTrouble::HTTP_ERROR, "502"},
        {ServerTrouble::OLD_CLIENT, ""},
        {ServerTrouble::OLD_ASSETS, ""},
        {ServerTrouble::MAINTENANCE, ""},
        {ServerTrouble::MAINTENANCE_PAGE, "http://localhost/notice"},
        {ServerTrouble::FAILED, "-6003"},
        {ServerTrouble::WRONG_SERVER, ""},
        {ServerTrouble::NO_MANIFEST, "http://localhost/live/manifest/1.2.11.json\nconnection refused"},
    };
    for (auto& [what, detail] : troubles) {
        int answers = 0;
        const std::string name = "trouble_" + std::to_string(int(what));
        // Adds 1 for OK and 10 for a refusal, so that one sum shows both the answer and how often
        // it came: 1 is a single OK, while 2 or 11 would mean that the popup answered twice.
        ErrorUi::show(what, detail, [&](bool isOk) { answers += isOk ? 1 : 10; });
        player.Run(0.6);
        // MAINTENANCE_PAGE has to answer false by itself within the 0.6 s, so no button is pressed
        // for it.
        if (what != ServerTrouble::MAINTENANCE_PAGE) {
            player.TakePicture(name);
            EXPECT_TRUE(player.Press("btnOk")) << name;
            player.Run(0.5);
        }
        EXPECT_EQ(answers, what == ServerTrouble::MAINTENANCE_PAGE ? 10 : 1) << name;
    }
}

TEST_F(ErrorUiTest, TestersChooseTheirServer) {
    EXPECT_EQ(FaultsOfLayouts(player, "network"), "");
    SelectServerPopup::Result chosen;
    // `chosen` is passed as a parameter because a coroutine copies its parameters into its frame.
    // A capture would live in the lambda object, which is gone after this statement.
    player.scene.routines.Start([](SelectServerPopup::Result* chosen) -> host::Routine {
        *chosen = co_await Show<SelectServerPopup>();
    }(&chosen));
    player.Run(0.5);
    player.Press("btnOk"), player.Run(0.5);  // nothing is chosen yet
    EXPECT_EQ(Popup::OpenCount(), 1);
    EXPECT_TRUE(player.Press("2"));
    player.TakePicture("select_server");
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.5);
    EXPECT_EQ(chosen.serverType, ServerType::Qa);
}

}
