#pragma once

namespace velmorine {

struct KLQConfig {
    static constexpr const char* Version = "1.2.11";  // of the game; also the file name of the manifest
};

}
