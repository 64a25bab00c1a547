/*
 * Breaks the game in one way after another and checks that the player can go on from the title
 * each time. An entry of troubles does its damage in make; the test then restarts the game,
 * presses a button if the entry names one, and compares the title with what the entry expects. All
 * entries run in order on the same game, and the loop itself renews only the servers between them.
 * The last entry leaves a plain file where the data folder was, and the code after the loop relies
 * on that.
 */
#include "app/game_test.h"
#include "app/music/start_song.h"
#include "host/canvas/text.h"
#include "masterdata/player/user_control.h"

#include <fstream>

namespace velmorine {
namespace {

namespace fs = std::filesystem;

// Drops the trailing slash, because the last trouble creates a plain file under this name, which a
// path ending in a slash can't do.
std::string Home() { return Folders::persistent.substr(0, Folders::persistent.size() - 1); }

// Replaces the content of each file in the folder and its subfolders but keeps the names, so the
// game still finds its files and fails only on reading them. The folder must exist, or the
// iterator throws.
void Overwrite(const std::string& folder, const std::string& bytes) {
    for (auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file()) std::ofstream(file.path()) << bytes;
}

struct Trouble {
    const char* what;
    void (*make)(GameTest& game);
    bool isIn;                      // the player is signed in all the same
    std::string told = "";          // else, a part of what he reads
    const char* answers = nullptr;  // the button that he presses when he is asked
} troubles[] = {
    {"no server", [](GameTest& game) { game.servers.reset(); }, false, "the server"},
    {"no address", [](GameTest&) { NetworkControl::ManifestAddress.clear(); }, false, "the server"},
    {"another program at its place", [](GameTest&) { NetworkControl::ManifestAddress += "songs/"; }, false,
     "the server"},
    {"a broken cache", [](GameTest&) { Overwrite(Folders::persistent + "qv", "{[}"); }, true},
    {"an emptied cache", [](GameTest&) { fs::remove_all(Folders::persistent + "qv"); }, true},
    {"broken settings",
     [](GameTest&) { std::ofstream(Folders::persistent + "preferences.json") << "}", Preferences::Load(); }, true},
    {"another server's player",
     [](GameTest& game) {
         // The servers stop before their folder is deleted, so the new ones start without the old
         // data while the game keeps its own files.
         game.servers.reset();
         fs::remove_all(Folders::persistent + "server");
         game.servers.emplace();
     },
     true, "", "btnOk"},
    {"a player who waits for his old server",
     [](GameTest& game) {
         game.servers.reset();
         fs::remove_all(Folders::persistent + "server");
         game.servers.emplace();
     },
     false, "signed in", "btnCancel"},
    {"a broken password", [](GameTest&) { Overwrite(Folders::persistent + "private", "{"); }, true, "", "btnOk"},
    {"nothing can be written",
     [](GameTest& game) {
         game.servers.reset();
         fs::remove_all(Home());
         std::ofstream(Home()) << "in the way";
         Preferences::Load();
         game.servers.emplace();
     },
     false, "persistent/"},
};

}

TEST_F(GameTest, HasAWayOnWhateverGoesWrong) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    for (auto& trouble : troubles) {
        SCOPED_TRACE(trouble.what);
        servers.reset(), servers.emplace();
        trouble.make(*this);
        // Cleared after the damage is done, so that a failed check prints only what the restart
        // has logged.
        log.lines.clear();
        Restart::Open();
        player.Run(0.5);
        if (trouble.answers) {
            ASSERT_TRUE(Until([] { return Popup::Focused(); })) << log.lines;
            player.Run(0.5);
            player.TakePicture(std::string("title_asks_") + trouble.what);
            EXPECT_TRUE(player.Press(trouble.answers));
        }
        ASSERT_TRUE(ReachesTitle()) << log.lines;
        EXPECT_EQ(UserControl::IsOpened(), trouble.isIn) << log.lines;
        EXPECT_NE(player.scene.root.Find("trouble")->Get<host::Text>()->text.find(trouble.told), std::string::npos);
        player.TakePicture(std::string("title_") + trouble.what);
        // A player who isn't signed in must be offered a retry and can't go further, while the
        // others must get through to the song selection.
        if (!trouble.isIn) {
            EXPECT_TRUE(player.scene.root.Find("retry")->active());
            continue;
        }
        EXPECT_TRUE(player.Press("ready"));
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic)) << log.lines;
        ASSERT_TRUE(PressOnce(*this, "DecisionButton")) << log.lines;
    }
    // With the file gone, the folder can be created again. The servers aren't renewed here, so the
    // retry alone has to get the player signed in.
    fs::remove(Home());
    EXPECT_TRUE(player.Press("OnRetry"));
    player.Run(0.5);
    ASSERT_TRUE(ReachesTitle()) << log.lines;
    EXPECT_TRUE(UserControl::IsOpened()) << "the game's own server gets another chance, too: " << log.lines;
}

}
