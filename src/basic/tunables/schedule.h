#pragma once

namespace velmorine {

struct ScheduleTunables {
    static inline int InitTime = 2;  // hour at which a new day of missions starts
    static inline int OpenDiamondCost = 10;
};

}
