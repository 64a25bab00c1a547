#pragma once

namespace velmorine {

struct ScheduleTunables {
    static inline int InitTime = 2;  // hour of the day at which new daily missions start
    static inline int OpenDiamondCost = 10;
};

}
