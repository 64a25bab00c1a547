#pragma once
#include "foundation/time/date_time.h"

#include <functional>
#include <optional>

namespace velmorine {

// The server's clock, in UTC+9. Use it instead of the device's clock for anything time-limited. While the time is
// unknown, before the server's first response or during a new request, the getters for the current time return -1, 0 or
// DateTime::MinValue.
class TimeControl {
public:
    // Requests the time from the server. Set by network/, which calls `reply` once, with Unix time in milliseconds, or
    // with std::nullopt on failure. If `isNetworkTest` is set, failures are only reported through `reply`.
    using Reply = std::function<void(std::optional<int64_t> ms)>;
    static inline std::function<void(bool isNetworkTest, Reply reply)> RequestServerTime;

    using Callback = std::function<void(bool isSucceed)>;
    static void Open(Callback callback);  // the first request also tests the connection
    static void Close();
    static void Refresh(Callback callback, bool isNetworkTest);  // if called again, only the latest callback is invoked
    static bool Set(int64_t ms);                                 // sets the server's time; false if out of range
    static void Update();                                        // call every frame, even while closed

    static bool IsOpened();
    static bool IsSynced();
    static int RefreshGeneration();

    // These values stay constant during a frame, so that comparisons are consistent.
    static DateTime CurrentTime();
    static int64_t CurrentTimeMs();
    static int64_t CurrentLocalTimeMs();  // milliseconds since the server's response
    static int64_t CurrentDay();          // days since 1 January 0001
    static int CurrentDayOfMonth();
    static int CurrentDayOfWeek();  // 0 for Sunday

    // These functions return the exact time of the call.
    static DateTime RealTime();
    static int64_t RealTimeMs();
    static int64_t RealLocalTimeMs();
    static int64_t RealDay();
    static int RealDayOfMonth();
    static int RealDayOfWeek();

    static DateTime RealTimeBySystem();  // according to the device's clock, which the player can change
    static Ticks SystemTimeTerm();       // server date minus the device's UTC date, at the last response
    static int64_t ServerRealTimeMs();   // when the server last responded
    static DateTime ServerRealTime();
    static int64_t BaseCpuTimeMs();
    static int64_t NativeMonotonicTimeMs();
};

}
