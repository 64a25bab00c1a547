#pragma once

namespace velmorine {

struct LocalConfig {
    // Whether downloaded sound files of songs are only kept temporarily. If so, a song pauses while
    // Device::GetNetwork() returns None.
    static constexpr bool ENABLE_STREAMING_MODE = true;
};

}
