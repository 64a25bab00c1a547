#include "app/game_test.h"
#include "masterdata/player/user_control.h"

#include <fstream>

namespace velmorine {
namespace {

namespace fs = std::filesystem;

void Overwrite(const std::string& folder, const std::string& bytes) {
    for (auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file()) std::ofstream(file.path()) << bytes;
}

struct Trouble {
    const char* what;
    void (*make)(GameTest& game);
    bool isIn;  // the player is signed in all the same
} troubles[] = {
    {"no server", [](GameTest& game) { game.servers.reset(); }, false},
    {"no address", [](GameTest&) { NetworkControl::ManifestAddress.clear(); }, false},
    {"another program at its place", [](GameTest&) { NetworkControl::ManifestAddress += "songs/"; }, false},
    {"a broken cache", [](GameTest&) { Overwrite(Folders::persistent + "qv", "{[}"); }, true},
    {"an emptied cache", [](GameTest&) { fs::remove_all(Folders::persistent + "qv"); }, true},
    {"broken settings",
     [](GameTest&) { std::ofstream(Folders::persistent + "preferences.json") << "}", Preferences::Load(); }, true},
    {"another server's player",
     [](GameTest& game) {
         game.servers.reset();
         fs::remove_all(Folders::persistent + "server");
         game.servers.emplace();
     },
     true},
    {"nothing can be written",
     [](GameTest&) {
         fs::remove_all(Folders::persistent);
         std::ofstream(Folders::persistent.substr(0, Folders::persistent.size() - 1)) << "in the way";
         Preferences::Load();
     },
     false},
};

}

TEST_F(GameTest, HasAWayOnWhateverGoesWrong) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    for (auto& trouble : troubles) {
        SCOPED_TRACE(trouble.what);
        servers.reset(), servers.emplace();
        trouble.make(*this);
        log.lines.clear();
        Restart::Open();
        player.Run(0.5);
        ASSERT_TRUE(ReachesTitle()) << log.lines;
        EXPECT_EQ(UserControl::IsOpened(), trouble.isIn) << log.lines;
        player.TakePicture(std::string("title_") + trouble.what);
        EXPECT_TRUE(player.Press("ready"));
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic)) << log.lines;
        player.Run(0.5);
        EXPECT_TRUE(player.Press("Play"));
        ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    }
    fs::remove(Folders::persistent.substr(0, Folders::persistent.size() - 1));
}

}
