#pragma once

namespace velmorine {

struct LocalConfig {
    static constexpr bool ENABLE_STREAMING_MODE = true;  // songs are downloaded whenever they are played, and not kept
};

}
