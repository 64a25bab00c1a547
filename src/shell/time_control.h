#pragma once
#include "foundation/time/date_time.h"

#include <functional>
#include <optional>

namespace velmorine {

// The time on the server, in the time zone UTC+9. Use it for anything time-limited, because players can change the
// device's clock. Until the server has responded, functions for the current time return -1, 0 or DateTime::MinValue.
class TimeControl {
public:
    using Reply = std::function<void(std::optional<int64_t> ms)>;
    // Requests the server's time and passes it to `reply`: in milliseconds since 1970, or std::nullopt on failure. If
    // `isNetworkTest` is true, a failure doesn't open an error popup.
    static inline std::function<void(bool isNetworkTest, Reply reply)> RequestServerTime;

    using Callback = std::function<void(bool isSucceed)>;
    static void Open(Callback callback);  // requests the server's time, which also tests the connection
    static void Close();
    // Requests the time again. If a previous request is still in progress, its callback is dropped.
    static void Refresh(Callback callback, bool isNetworkTest);
    // Sets the server's time; returns false if it is out of range.
    static bool Set(int64_t ms);
    static void Update();  // must be called every frame

    static bool IsOpened();
    static bool IsSynced();
    static int RefreshGeneration();

    // These times are only updated once per frame, so that comparisons are consistent.
    static DateTime CurrentTime();
    static int64_t CurrentTimeMs();
    static int64_t CurrentLocalTimeMs();  // milliseconds since the server last reported its time
    static int64_t CurrentDay();          // number of days since 1 January 0001
    static int CurrentDayOfMonth();
    static int CurrentDayOfWeek();  // 0 for Sunday, 6 for Saturday

    // These times are exact and also advance during a frame.
    static DateTime RealTime();
    static int64_t RealTimeMs();
    static int64_t RealLocalTimeMs();
    static int64_t RealDay();
    static int RealDayOfMonth();
    static int RealDayOfWeek();

    // The server's time as calculated from the device's clock, which the player can change.
    static DateTime RealTimeBySystem();
    // The server's time (UTC+9) minus the device's time (UTC), measured when the server last reported its time.
    static Ticks SystemTimeTerm();
    static int64_t ServerRealTimeMs();  // the time that the server last reported
    static DateTime ServerRealTime();
    static int64_t BaseCpuTimeMs();
    static int64_t NativeMonotonicTimeMs();
};

}
