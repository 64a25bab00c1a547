#pragma once
#include "host/layout/layout.h"
#include "support/player.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace velmorine::host {

// Replaces the game's layouts with ones written by the test.
class OwnLayouts {
public:
    OwnLayouts() { std::filesystem::create_directories(layoutFolder + "inner"), ClearLayoutCache(); }
    ~OwnLayouts() { layoutFolder = previousFolder_, ClearLayoutCache(); }
    void Write(const std::string& name, const std::string& text) const {
        std::ofstream(layoutFolder + name + ".xml") << text;
        ClearLayoutCache();
    }

private:
    std::string previousFolder_ = std::exchange(layoutFolder, testing::TempDir() + "layouts/");
};

// Loads a layout from XML text and runs one frame.
inline SceneObject& Show(Player& player, const std::string& text) {
    const OwnLayouts layouts;
    layouts.Write("shown", text);
    SceneObject& object = player.scene.root.AddChild(LoadLayout("shown"));
    player.Run();
    return object;
}

}
