#include "host/services/rewarded_ads.h"

#include "foundation/log.h"
#include "host/task/waits.h"

namespace velmorine::host {

Async<bool> RewardedAds::Watch() {
    static int asked = 0;
    co_await RealSeconds(3);
    const bool hasOne = ++asked % 4 != 0;  // now and then there is none
    Log("advertisement: {}", hasOne ? "watched" : "there is none");
    co_return hasOne;
}

}
