#pragma once
#include "foundation/time/date_time.h"

#include <functional>
#include <optional>

namespace velmorine {

// The server's clock. Whatever is limited in time is judged by it, never by the device's. All its dates are UTC+9.
// It is unknown before the first answer of the server and while a new one is awaited: then all readers give -1, 0, or
// the first of all dates.
class TimeControl {
public:
    // Asks the server. The network fills this in: it calls `reply` once with Unix milliseconds, or none if it failed.
    // A test of the network leaves a failure to `reply` alone.
    using Reply = std::function<void(std::optional<int64_t> ms)>;
    static inline std::function<void(bool isNetworkTest, Reply reply)> RequestServerTime;

    using Callback = std::function<void(bool isSucceed)>;
    static void Open(Callback callback);  // its first question also tells whether the server can be reached
    static void Close();
    static void Refresh(Callback callback, bool isNetworkTest);  // only the newest one is answered
    static bool Set(int64_t ms);                                 // what the server says it is; false if it is no date
    static void Update();                                        // each frame, also while closed

    static bool IsOpened();
    static bool IsSynced();
    static int RefreshGeneration();

    // Fixed within a frame, so that all who compare dates see one moment.
    static DateTime CurrentTime();
    static int64_t CurrentTimeMs();
    static int64_t CurrentLocalTimeMs();  // since the server's answer
    static int64_t CurrentDay();          // since the first of all dates
    static int CurrentDayOfMonth();
    static int CurrentDayOfWeek();  // 0 = Sunday

    // As of this very moment.
    static DateTime RealTime();
    static int64_t RealTimeMs();
    static int64_t RealLocalTimeMs();
    static int64_t RealDay();
    static int RealDayOfMonth();
    static int RealDayOfWeek();

    static DateTime RealTimeBySystem();  // what it would be by the device's clock, which the player can change
    static Ticks SystemTimeTerm();       // from the device's UTC to the server's date, at the server's answer
    static int64_t ServerRealTimeMs();   // at the server's answer
    static DateTime ServerRealTime();
    static int64_t BaseCpuTimeMs();
    static int64_t NativeMonotonicTimeMs();
};

}
