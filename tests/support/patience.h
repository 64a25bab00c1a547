#pragma once
#include <chrono>
#include <thread>

namespace velmorine {

// Seconds that a test waits for other threads and programs. No machine is so busy that they need them all: what isn't
// there by then doesn't come.
constexpr int longEnough = 120;

// For what comes in real time: EXPECT_TRUE(ComesTrue([&] { return hasArrived; }));
template <class Condition> bool ComesTrue(Condition isSo, auto meanwhile) {
    using std::chrono::steady_clock;
    const auto end = steady_clock::now() + std::chrono::seconds(longEnough);
    while (!isSo())
        if (steady_clock::now() > end) return false;
        else meanwhile();
    return true;
}
bool ComesTrue(auto isSo) { return ComesTrue(isSo, std::this_thread::yield); }

}
