#pragma once
#include <string>

namespace velmorine::host {

// To take a screenshot, set `wanted` to the path of a PNG file. At the end of the frame, `isTaken` is true if the file
// was saved.
struct Screenshot {
    static inline std::string wanted;
    static inline bool isTaken = false;
};

}
