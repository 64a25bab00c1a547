#pragma once
#include <functional>
#include <string>

namespace velmorine {

// Operating system dialogs, for when the game can't draw its own.
struct MNativeManager {
    // Shows a dialog. Set by the application; until then, no dialogs are shown.
    static inline std::function<void(const std::string& title, const std::string& message, const std::string& button)>
        nativeBinder;

    static void ShowAlert(const std::string& title, const std::string& message, const std::string& button) {
        if (nativeBinder) nativeBinder(title, message, button);
    }
};

}
