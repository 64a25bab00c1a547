#pragma once

namespace velmorine {

struct MessageTunables {
    static inline int RefreshTime = 300;  // seconds for which loaded messages count as up to date
};

}
