#pragma once
#include <functional>
#include <string>

namespace velmorine {

// Dialogs of the platform itself, for when the game can't draw its own.
struct MNativeManager {
    // Shown by whoever has a window; nothing happens while nobody does.
    static inline std::function<void(const std::string& title, const std::string& message, const std::string& button)>
        nativeBinder;

    static void ShowAlert(const std::string& title, const std::string& message, const std::string& button) {
        if (nativeBinder) nativeBinder(title, message, button);
    }
};

}
