/*
 * Keeps the server's time by storing one reported value and adding the milliseconds that
 * NativeMonotonicTimeMs() has counted since then. Open() and Refresh() send a request through
 * RequestServerTime, and a successful reply goes to Set(), which stores the reference values in
 * serverTime. The Real functions calculate from these on every call, while the Current functions
 * share a result that CachedTime() renews after Update() has raised the frame number.
 */
#include "shell/time_control.h"

#include "foundation/time/time_extension.h"
#include "host/time/clock.h"
#include "native/platform_clock.h"
#include "shell/answer.h"

#include <utility>

namespace velmorine {
namespace {

struct ServerTime {
    bool isOpened = false, isSynced = false;
    int64_t serverMs = 0, baseCpuMs = 0;
    Ticks systemTimeTerm{0};
    struct {
        uint64_t frameNumber = 0;
        int64_t localMs = 0, ms = 0;
        DateTime date;
    } current;
} serverTime;

// Starts above the cached frame number of 0, so that the first read after a reset of serverTime
// calculates the time.
uint64_t frameNumber = 1;
// Close() doesn't reset this, so that a late response to an earlier request can't seem current.
int refreshGeneration = 0;
OneShot<bool> refreshCallback;  // callback of the latest Refresh()

void DropRefreshCallback() {
    const CancelDroppedCallbacks guard;
    refreshCallback.Drop();
}

// Must only be called while synced, because RealLocalTimeMs() would otherwise put -1 into the
// cache for the rest of the frame.
const auto& CachedTime() {
    auto& current = serverTime.current;
    if (std::exchange(current.frameNumber, frameNumber) != frameNumber) {
        current.localMs = TimeControl::RealLocalTimeMs();
        current.ms = serverTime.serverMs + current.localMs;
        current.date = TimeExtension::MsToDateTime(current.ms);
    }
    return current;
}

DateTime DeviceUtcDate() {
    return TimeExtension::MsToDateTime(host::Clock::wallTime()) + -Ticks(std::chrono::hours(9));
}

int64_t DayNumber(DateTime date) { return date.SinceYearOne() / std::chrono::days(1); }

}

void TimeControl::Open(Callback callback) {
    Close();
    serverTime.isOpened = true;
    Refresh(std::move(callback), /*isNetworkTest=*/true);
}

void TimeControl::Close() {
    serverTime = {};
    ++refreshGeneration;
    DropRefreshCallback();
}
void TimeControl::Update() { ++frameNumber; }

void TimeControl::Refresh(Callback callback, bool isNetworkTest) {
    serverTime.isSynced = false;
    DropRefreshCallback();
    refreshCallback = std::move(callback);
    Reply onReply = [generation = ++refreshGeneration](std::optional<int64_t> ms) {
        // A reply to a superseded or closed request has an older generation and changes nothing.
        // Otherwise Set() runs before the callback, which can already read the new time. An empty
        // reply skips Set() and reports false.
        if (generation == refreshGeneration) refreshCallback(ms && Set(*ms));
    };
    if (RequestServerTime) RequestServerTime(isNetworkTest, std::move(onReply));
    else onReply({});
}

bool TimeControl::Set(int64_t ms) {
    if (ms < TimeExtension::MinMs || ms > TimeExtension::MaxMs) return false;
    // Must be stored first, because ServerRealTime() below reads it.
    serverTime.serverMs = ms;
    serverTime.baseCpuMs = NativeMonotonicTimeMs();
    serverTime.systemTimeTerm = ServerRealTime() - DeviceUtcDate();
    return serverTime.isSynced = true;
}

bool TimeControl::IsOpened() { return serverTime.isOpened; }
bool TimeControl::IsSynced() { return serverTime.isSynced; }
int TimeControl::RefreshGeneration() { return refreshGeneration; }

DateTime TimeControl::CurrentTime() { return IsSynced() ? CachedTime().date : DateTime::MinValue; }
int64_t TimeControl::CurrentTimeMs() { return IsSynced() ? CachedTime().ms : -1; }
int64_t TimeControl::CurrentLocalTimeMs() { return IsSynced() ? CachedTime().localMs : -1; }
int64_t TimeControl::CurrentDay() { return DayNumber(CurrentTime()); }
int TimeControl::CurrentDayOfMonth() { return IsSynced() ? CurrentTime().Day() : 0; }
int TimeControl::CurrentDayOfWeek() { return IsSynced() ? CurrentTime().DayOfWeek() : 0; }

DateTime TimeControl::RealTime() { return IsSynced() ? TimeExtension::MsToDateTime(RealTimeMs()) : DateTime::MinValue; }
int64_t TimeControl::RealTimeMs() { return IsSynced() ? serverTime.serverMs + RealLocalTimeMs() : -1; }
// For example, a server time of 1,000,000 set at a count of 5,000 gives 2,500 here at a count of
// 7,500, and RealTimeMs() returns 1,002,500.
int64_t TimeControl::RealLocalTimeMs() { return IsSynced() ? NativeMonotonicTimeMs() - serverTime.baseCpuMs : -1; }
int64_t TimeControl::RealDay() { return DayNumber(RealTime()); }
int TimeControl::RealDayOfMonth() { return IsSynced() ? RealTime().Day() : 0; }
int TimeControl::RealDayOfWeek() { return IsSynced() ? RealTime().DayOfWeek() : 0; }

DateTime TimeControl::RealTimeBySystem() {
    // If the device's clock was five minutes fast during Set(), the term is five minutes smaller,
    // so the sum is still the server's time.
    return IsSynced() ? DeviceUtcDate() + serverTime.systemTimeTerm : DateTime::MinValue;
}
// These stored values are returned even while unsynced: Refresh() leaves them as they were until
// the reply, and Close() sets them to zero.
Ticks TimeControl::SystemTimeTerm() { return serverTime.systemTimeTerm; }
int64_t TimeControl::ServerRealTimeMs() { return serverTime.serverMs; }
DateTime TimeControl::ServerRealTime() { return TimeExtension::MsToDateTime(serverTime.serverMs); }
int64_t TimeControl::BaseCpuTimeMs() { return serverTime.baseCpuMs; }
int64_t TimeControl::NativeMonotonicTimeMs() { return static_cast<int64_t>(PlatformClock::now() * 1000); }

}
