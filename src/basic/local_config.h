#pragma once

namespace velmorine {

struct LocalConfig {
    // Doesn't keep the downloaded sound files of songs, and pauses a song while Device::GetNetwork() returns None.
    static constexpr bool ENABLE_STREAMING_MODE = true;
};

}
