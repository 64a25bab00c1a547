#pragma once

namespace velmorine {

struct LocalConfig {
    // Doesn't keep the downloaded sound files of songs, and pauses a song while the device is offline.
    static constexpr bool ENABLE_STREAMING_MODE = true;
};

}
