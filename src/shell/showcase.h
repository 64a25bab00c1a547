#pragma once
#include "shell/scene/scene_type.h"

#include <functional>
#include <map>
#include <set>
#include <string>

namespace velmorine {

// Opens individual screens and popups during development, with the same content as in the game: `./play --popup Gift`
// or `./play --scene Lobby`. tools/pictures takes screenshots of them all, and a test clicks their buttons. Add each
// screen or popup where it is registered:
//     Showcase::AddPopup("Gift", [] { Popup::Open(GiftPopup::layout, GiftPopup::Param()); });
struct Showcase {
    using Open = std::function<void()>;
    static void AddPopup(const std::string& name, Open open) { popups[name] = std::move(open); }
    static void AddScene(SCENE_TYPE scene, Open open = {});  // `open` defaults to just opening the scene

    static inline std::map<std::string, Open> popups, scenes;
    static inline std::set<std::string> oncePerDay;                        // popups that only open once a day
    static std::string Names(const std::map<std::string, Open>& entries);  // separated by spaces, for the command line

    // Opens the screen, popup or song selected on the command line as soon as the title screen is ready. Called only
    // once.
    static inline Open goOn;
    static inline bool isBroken = false;  // set if a screen or popup can't be built; the log explains why
};

}
