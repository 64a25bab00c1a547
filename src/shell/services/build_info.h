#pragma once
#include <string>

namespace velmorine {

// Identifies this build by the executable's modification time.
struct BuildInfo {
    static std::string Date();  // for example, "2021-04-01 11:50:35"
    static int Serial();        // build time in minutes since the start of 2024
};

}
