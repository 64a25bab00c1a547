#pragma once
#include "shell/scene/scene_type.h"

#include <functional>
#include <map>
#include <set>
#include <string>

namespace velmorine {

// Screens to be looked at while they are made, each filled as the game would: `./play --popup Gift`, `./play --scene
// Lobby`, and tools/pictures for all of them. Who makes one adds it where he registers it; a test presses its buttons.
//     Showcase::AddPopup("Gift", [] { Popup::Open(GiftPopup::layout, GiftPopup::Param()); });
struct Showcase {
    using Open = std::function<void()>;
    static void AddPopup(const std::string& name, Open open) { popups[name] = std::move(open); }
    static void AddScene(SCENE_TYPE scene, Open open = {});  // `open` for one that needs more than to be opened

    static inline std::map<std::string, Open> popups, scenes;
    static inline std::set<std::string> onceADay;                      // popups that don't open a second time
    static std::string Names(const std::map<std::string, Open>& all);  // as the command line shows them

    // For development: where the game goes by itself once its title is ready. It counts once.
    static inline Open goOn;
    static inline bool isBroken = false;  // a screen or popup could not be built, as the log has told
};

}
