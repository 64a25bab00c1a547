#pragma once
#include <cstdint>

namespace velmorine {

struct UserTunables {
    static inline int64_t HeadphoneChargeTermMs = 300'000;  // time to recharge one headphone; songs cost headphones
    static inline int NicknameChangeDiamondCost = 50;
    static inline int ConditionMessageMaxLength = 20;
    static inline int64_t HeadphoneChargeSyncTime = 3000;  // the game recharges this many ms later than the server
};

}
