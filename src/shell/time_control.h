#pragma once
#include "foundation/time/date_time.h"

#include <functional>
#include <optional>

namespace velmorine {

// The server's clock. Use it for anything time-limited, never the device's clock. All its dates are in UTC+9. Before
// the server's first response, and while a new one is pending, the time is unknown, and the getters for the current
// time return -1, 0 or DateTime::MinValue.
class TimeControl {
public:
    // Requests the time from the server. Set by network/, which calls `reply` once, with Unix milliseconds, or with
    // nullopt if the request failed. If `isNetworkTest` is set, only `reply` reports a failure.
    using Reply = std::function<void(std::optional<int64_t> ms)>;
    static inline std::function<void(bool isNetworkTest, Reply reply)> RequestServerTime;

    using Callback = std::function<void(bool isSucceed)>;
    static void Open(Callback callback);  // the first request also tests the connection
    static void Close();
    static void Refresh(Callback callback, bool isNetworkTest);  // only the latest callback is called
    static bool Set(int64_t ms);                                 // the server's time; false if it is out of range
    static void Update();                                        // call every frame, even while closed

    static bool IsOpened();
    static bool IsSynced();
    static int RefreshGeneration();

    // These stay the same for a whole frame, so that comparisons are consistent.
    static DateTime CurrentTime();
    static int64_t CurrentTimeMs();
    static int64_t CurrentLocalTimeMs();  // since the server's response
    static int64_t CurrentDay();          // days since 1 January 0001
    static int CurrentDayOfMonth();
    static int CurrentDayOfWeek();  // 0 = Sunday

    // These return the exact time of the call.
    static DateTime RealTime();
    static int64_t RealTimeMs();
    static int64_t RealLocalTimeMs();
    static int64_t RealDay();
    static int RealDayOfMonth();
    static int RealDayOfWeek();

    static DateTime RealTimeBySystem();  // by the device's clock, which the player can change
    static Ticks SystemTimeTerm();       // the server's date minus the device's UTC date, at the server's response
    static int64_t ServerRealTimeMs();   // when the server responded
    static DateTime ServerRealTime();
    static int64_t BaseCpuTimeMs();
    static int64_t NativeMonotonicTimeMs();
};

}
