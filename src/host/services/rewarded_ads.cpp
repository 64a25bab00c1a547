#include "host/services/rewarded_ads.h"

#include "foundation/log.h"
#include "host/task/waits.h"

namespace velmorine::host {

Async<bool> RewardedAds::Watch() {
    Log("rewarded ads: there are none, a short wait stands for one");
    co_await RealSeconds(3);
    co_return true;
}

}
