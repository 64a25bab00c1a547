/*
 * Breaks the game's surroundings in one way after another and checks that each restart either
 * leads to a playable lobby or names the cause in a popup. A table pairs each cause with the
 * expected message and button, and a single test walks through it. All cases share one running
 * game, so a case inherits whatever the previous one left on disk; only the servers are renewed in
 * between.
 */
#include "app/account/newcomer.h"
#include "app/music/start_song.h"
#include "masterdata/player/user_control.h"
#include "shell/popup/message_popup.h"

#include <fstream>

namespace velmorine {
namespace {

namespace fs = std::filesystem;

// Drops the trailing slash, because the last case needs the bare path to put a regular file where
// the folder was.
std::string PersistentFolder() { return Folders::persistent.substr(0, Folders::persistent.size() - 1); }

// Opening an `ofstream` truncates the file, so the old content is replaced completely, in
// subfolders too.
void Overwrite(const std::string& folder, const std::string& bytes) {
    for (auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file()) std::ofstream(file.path()) << bytes;
}

struct StartProblem {
    const char* description;
    void (*cause)(GameTest& game);
    std::string messagePart = "";  // part of the error message; empty if the player can play anyway
    const char* button = "btnOk";  // the button to press in the error popup
} problems[] = {
    {"no server", [](GameTest& game) { game.LoseServer(); }, "the server"},
    {"no address", [](GameTest&) { NetworkControl::ManifestAddress.clear(); }, "the server"},
    {"another program at the server's address", [](GameTest&) { NetworkControl::ManifestAddress += "songs/"; },
     "the server"},
    {"a damaged cache", [](GameTest&) { Overwrite(Folders::persistent + "qv", "{[}"); }},
    {"an emptied cache", [](GameTest&) { fs::remove_all(Folders::persistent + "qv"); }},
    {"damaged settings",
     [](GameTest&) { std::ofstream(Folders::persistent + "preferences.json") << "}", Preferences::Load(); }},
    {"an account from another server",
     [](GameTest& game) {
         // The servers are shut down before their folder is deleted, so the new ones start without
         // the account that the game still remembers.
         game.servers.reset();
         fs::remove_all(Folders::persistent + "server");
         game.servers.emplace();
     }},
    {"a player who keeps their old account",
     [](GameTest& game) {
         game.servers.reset();
         fs::remove_all(Folders::persistent + "server");
         game.servers.emplace();
     },
     "doesn't know the account", "btnCancel"},
    {"a damaged password", [](GameTest&) { Overwrite(Folders::persistent + "private", "{"); }},
    {"nothing can be written",
     [](GameTest& game) {
         game.servers.reset();
         fs::remove_all(PersistentFolder());
         std::ofstream(PersistentFolder()) << "in the way";
         Preferences::Load();
         game.servers.emplace();
     },
     "persistent/"},
};

}

TEST_F(GameTest, StartsOrShowsCauseOfFailure) {
    Newcomer newcomer{*this};
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    for (auto& problem : problems) {
        SCOPED_TRACE(problem.description);
        // Pressing "btnOk" in the previous case started a restart, which has to end before the
        // servers are replaced.
        ASSERT_TRUE(Until([] { return !Restart::IsRestarting; }));
        servers.reset(), servers.emplace();
        problem.cause(*this);
        // Failure messages should show only what this case has logged.
        log.lines.clear();
        Restart::Open();
        player.Run(0.5);
        if (problem.messagePart.empty()) {
            const std::string steps = newcomer.GoUntil("lobby");
            ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby)) << steps << log.lines;
            newcomer.CloseAllPopups();
            SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
            ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic)) << log.lines;
            newcomer.CloseAllPopups();
            ASSERT_TRUE(PressWhenUsable(*this, "DecisionButton")) << log.lines;
            continue;
        }
        ASSERT_TRUE(Until([] { return Popup::Focused(); })) << log.lines;
        player.Run(0.5);
        player.SaveScreenshot(std::string("title_") + problem.description);
        const auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
        ASSERT_TRUE(popup);
        EXPECT_NE(popup->MessageString().find(problem.messagePart), std::string::npos) << popup->MessageString();
        EXPECT_FALSE(UserControl::IsOpened());
        // The file that blocks the folder must go before the button is pressed, or the restart
        // would fail for the same reason again.
        if (fs::is_regular_file(PersistentFolder())) fs::remove(PersistentFolder());
        EXPECT_TRUE(player.Press(problem.button));
        player.Run(0.5);
        // The conversion to `std::string` makes this compare the text; two `const char*` would
        // compare addresses.
        if (problem.button == std::string("btnOk")) EXPECT_TRUE(Restart::IsRestarting);
        else EXPECT_TRUE(ReachesTitle() && IsVisible("mainBase")) << log.lines;
    }
    newcomer.GoUntil("lobby");
    EXPECT_TRUE(UserControl::IsOpened()) << "the game must also try its own server again: " << log.lines;
}

}
