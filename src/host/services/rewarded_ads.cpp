#include "host/services/rewarded_ads.h"

#include "host/services/log_asked.h"
#include "host/task/waits.h"

namespace velmorine::host {

Async<bool> RewardedAds::Watch() {
    co_await RealSeconds(3);
    LogAsked("advertisement: watched");
    co_return true;
}

}
