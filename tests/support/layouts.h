#pragma once
#include "host/layout/layout.h"
#include "support/log_listener.h"
#include "support/player.h"

#include <filesystem>

namespace velmorine {

// What the log says when each layout of a folder is built and seen once: unknown components and attributes, fields that
// stay unbound, missing pictures and clips. The folder "" is the one that holds all others; they are not looked into.
inline std::string FaultsOfLayouts(Player& player, const std::string& folder) {
    LogListener log;
    for (auto& file : std::filesystem::directory_iterator(host::layoutFolder + folder)) {
        const std::string name = file.path().stem();
        if (file.path().extension() != ".xml" || name.ends_with(".clips")) continue;
        player.scene.root.Adopt(host::Load(folder.empty() ? name : folder + "/" + name)).Destroy();
        player.Run();
    }
    return log.lines;
}

}
