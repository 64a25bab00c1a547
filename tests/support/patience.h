#pragma once
#include <chrono>
#include <thread>

namespace velmorine {

// How many seconds a test waits for other threads and processes. This is plenty even on a busy machine, so anything
// that takes longer has failed.
constexpr int longEnough = 120;

// Waits until `isSo` returns true. Returns false on timeout. Example:
//     EXPECT_TRUE(WaitForCondition([&] { return hasArrived; }));
template <class Condition> bool WaitForCondition(Condition isSo, auto meanwhile) {
    using std::chrono::steady_clock;
    const auto end = steady_clock::now() + std::chrono::seconds(longEnough);
    while (!isSo())
        if (steady_clock::now() > end) return false;
        else meanwhile();
    return true;
}
bool WaitForCondition(auto isSo) { return WaitForCondition(isSo, std::this_thread::yield); }

}
