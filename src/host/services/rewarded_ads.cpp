/*
 * Simulates an advertisement: waits three seconds, then reports it as watched to the end.
 */
#include "host/services/rewarded_ads.h"

#include "host/services/log_stub_call.h"
#include "host/task/waits.h"

namespace velmorine::host {

Async<bool> RewardedAds::Watch() {
    co_await RealSeconds(3);
    LogStubCall("advertisement: watched");
    co_return true;
}

}
