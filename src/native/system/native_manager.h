#pragma once
#include <functional>
#include <string>

namespace velmorine {

// Shows dialogs of the operating system.
struct MNativeManager {
    // Shows a dialog with one button. If this function isn't set, no dialogs appear.
    static inline std::function<void(const std::string& title, const std::string& message, const std::string& button)>
        nativeBinder;

    static void ShowAlert(const std::string& title, const std::string& message, const std::string& button) {
        if (nativeBinder) nativeBinder(title, message, button);
    }
};

}
