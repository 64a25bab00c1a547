#pragma once
#include <string>

namespace velmorine::host {

// For who wants a picture of what the player sees: names a PNG file, waits for the end of the frame, and looks whether
// it is there.
struct Screenshot {
    static inline std::string wanted;
    static inline bool isTaken = false;
};

}
