#pragma once
#include <string>

namespace velmorine::host {

// To take a screenshot, set `requestedFile` to the path of a PNG file. At the end of the frame, `isSaved` is true if
// the file was saved.
struct Screenshot {
    static inline std::string requestedFile;
    static inline bool isSaved = false;
};

}
