#pragma once
#include <string>

namespace velmorine {

// Which build this is: told by the program's own file.
struct BuildInfo {
    static std::string Date();  // "2021-04-01 11:50:35"
    static int Serial();        // grows from build to build
};

}
