#pragma once
#include <string>

namespace velmorine {

// Tells builds apart by the time at which the program was built.
struct BuildInfo {
    static std::string Date();  // such as "2021-04-01 11:50:35"
    static int Serial();        // minutes between the start of 2024 and the build
};

}
