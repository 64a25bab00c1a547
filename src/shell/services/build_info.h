#pragma once
#include <string>

namespace velmorine {

// Identifies a build by the modification time of the program file.
struct BuildInfo {
    static std::string Date();  // in UTC, such as "2021-04-01 11:50:35"
    static int Serial();        // minutes between the start of 2024 and the build
};

}
