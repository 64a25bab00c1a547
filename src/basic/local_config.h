#pragma once

namespace velmorine {

struct LocalConfig {
    static constexpr bool ENABLE_STREAMING_MODE = true;  // deletes downloaded songs after use
};

}
