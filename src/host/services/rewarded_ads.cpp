#include "host/services/rewarded_ads.h"

#include "foundation/log.h"
#include "host/task/waits.h"

namespace velmorine::host {

Async<bool> RewardedAds::Watch() {
    co_await RealSeconds(3);
    Log("advertisement: watched");
    co_return true;
}

}
