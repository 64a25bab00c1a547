/*
 * Registers screens under short names and lists the names in alphabetical order, as the map sorts
 * them.
 */
#include "shell/showcase.h"

#include "shell/scene/scene_control.h"

namespace velmorine {

void Showcase::AddScene(SCENE_TYPE scene, OpenFunction open) {
    std::string name = SceneName[int(scene)];
    // Expects a name that ends in "Scene": "LobbyScene" becomes "Lobby".
    name.resize(name.size() - std::string_view("Scene").size());
    scenes[name] = open ? std::move(open) : [scene] { SceneControl::OpenScene(scene); };
}

std::string Showcase::ListNames(const std::map<std::string, OpenFunction>& entries) {
    std::string names;
    for (auto& [name, open] : entries) names.append(names.empty() ? "" : " ").append(name);
    return names;
}

}
