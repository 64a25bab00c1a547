#pragma once

namespace velmorine {

struct LocalConfig {
    static constexpr bool ENABLE_STREAMING_MODE = true;  // songs are only stored temporarily
};

}
