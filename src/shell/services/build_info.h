#pragma once
#include <string>

namespace velmorine {

// Identifies this build by the modification time of the program's file.
struct BuildInfo {
    static std::string Date();  // "2021-04-01 11:50:35"
    static int Serial();        // build time, in minutes since the start of 2024
};

}
