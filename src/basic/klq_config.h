#pragma once

namespace velmorine {

struct KLQConfig {
    static constexpr const char* Version = "1.2.11";  // game version; the manifest file is named after it
};

}
