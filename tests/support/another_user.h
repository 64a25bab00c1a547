#pragma once
#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <thread>

namespace velmorine {

// Runs `act` on a thread with another user's ID. On Linux, threads of a process can have different ones.
template <class Act> std::jthread AsAnotherUser(Act act) {
    return std::jthread([act = std::move(act)] {
        constexpr int nobodyId = 65534;
        ASSERT_EQ(syscall(SYS_setresuid, nobodyId, nobodyId, nobodyId), 0);
        act();
    });
}

}

#define SKIP_UNLESS_ROOT() \
    if (geteuid() != 0) GTEST_SKIP() << "only root can switch to another user"
