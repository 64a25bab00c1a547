#pragma once
#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <thread>

namespace velmorine {

// What somebody else on this machine does, at once or for as long as the result is kept. To the system, each thread has
// a user of its own.
template <class Act> std::jthread AsAnotherUser(Act act) {
    return std::jthread([act = std::move(act)] {
        constexpr int nobody = 65534;
        ASSERT_EQ(syscall(SYS_setresuid, nobody, nobody, nobody), 0);
        act();
    });
}

}

#define ONLY_ROOT_IS_ANOTHER_USER_TOO() \
    if (geteuid() != 0) GTEST_SKIP() << "only root can be another user, too"
