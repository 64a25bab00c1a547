#pragma once

namespace velmorine {

struct LocalConfig {
    static constexpr bool ENABLE_STREAMING_MODE = true;  // songs are fetched for a play, and not kept
};

}
