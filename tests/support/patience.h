#pragma once
#include <chrono>
#include <thread>

namespace velmorine {

// How many seconds a test waits for other threads and processes. This is plenty even on a busy machine, so anything
// that takes longer has failed.
constexpr int timeoutSeconds = 120;

// Waits until `condition` returns true. Returns false on timeout. Example:
//     EXPECT_TRUE(WaitForCondition([&] { return hasArrived; }));
template <class Condition> bool WaitForCondition(Condition condition, auto runMeanwhile) {
    using std::chrono::steady_clock;
    const auto end = steady_clock::now() + std::chrono::seconds(timeoutSeconds);
    while (!condition())
        if (steady_clock::now() > end) return false;
        else runMeanwhile();
    return true;
}
bool WaitForCondition(auto condition) { return WaitForCondition(condition, std::this_thread::yield); }

}
