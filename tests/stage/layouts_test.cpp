#include "host/layout/layout.h"
#include "stage/stage.h"
#include "support/log_listener.h"
#include "support/player.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace velmorine {

TEST(Layouts, AllOfTheGameAreSound) {
    namespace fs = std::filesystem;
    RegisterStage();
    Player player;
    LogListener log;
    for (auto& file :
         fs::recursive_directory_iterator(host::layoutFolder, fs::directory_options::follow_directory_symlink))
        if (const fs::path path = fs::relative(file, host::layoutFolder); path.extension() == ".xml")
            if (const std::string name = path.parent_path() / path.stem(); !name.ends_with(".clips")) {
                player.scene.root.Adopt(host::Load(name)).Destroy();
                player.Run();  // so that missing pictures and clips are noticed
            }
    EXPECT_EQ(log.lines, "");
}

}
