#pragma once

namespace velmorine {

struct LocalConfig {
    // Deletes the downloaded sound files of songs at scene changes, and pauses a song while the device is offline.
    static constexpr bool ENABLE_STREAMING_MODE = true;
};

}
