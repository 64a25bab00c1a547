#pragma once

namespace velmorine {

struct ScheduleTunables {
    static inline int InitTime = 2;  // hour at which new daily missions start
    static inline int OpenDiamondCost = 10;
};

}
