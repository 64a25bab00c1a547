#pragma once

namespace velmorine {

struct MessageTunables {
    static inline int RefreshTime = 300;  // seconds until loaded messages count as outdated
};

}
