#pragma once
#include "host/layout/layout.h"
#include "support/log_listener.h"
#include "support/player.h"

#include <filesystem>

namespace velmorine {

// Shows each layout in a folder once and returns the log, which lists their errors. Skips subfolders. If `folder` is
// empty, uses the top folder.
inline std::string FindLayoutErrors(Player& player, const std::string& folder) {
    LogListener log;
    for (auto& file : std::filesystem::directory_iterator(host::layoutFolder + folder)) {
        const std::string name = file.path().stem();
        if (file.path().extension() != ".xml" || name.ends_with(".clips")) continue;
        player.scene.root.AddChild(host::LoadLayout(folder.empty() ? name : folder + "/" + name)).Destroy();
        player.Run();
    }
    return log.lines;
}

}
