#pragma once
#include "shell/scene/scene_type.h"

#include <functional>
#include <map>
#include <set>
#include <string>

namespace velmorine {

// Opens individual screens and popups during development: `./play --popup Language` or `./play --scene Lobby`.
// tools/pictures takes screenshots of all of them, and a test opens each popup. Add each screen or popup where it is
// registered:
//     Showcase::AddPopup("Gift", [] { Popup::Open(GiftPopup::layout, GiftPopup::Param()); });
struct Showcase {
    using OpenFunction = std::function<void()>;
    static void AddPopup(const std::string& name, OpenFunction open) { popups[name] = std::move(open); }
    static void AddScene(SCENE_TYPE scene, OpenFunction open = {});  // by default, just opens the scene

    static inline std::map<std::string, OpenFunction> popups, scenes;
    // Popups that open at most once a day, so tests can't open them repeatedly.
    static inline std::set<std::string> dailyPopups;
    // Returns all names, separated by spaces.
    static std::string ListNames(const std::map<std::string, OpenFunction>& entries);

    // Opens the screen, popup or song selected on the command line. Called once, when the title screen is ready.
    static inline OpenFunction onTitleReady;
    // True if the layout of a screen or popup couldn't be used; the reason is in the log.
    static inline bool hasLoadFailed = false;
};

}
