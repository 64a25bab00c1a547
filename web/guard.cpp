#include "guard.h"

#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>
#include <initializer_list>

namespace velmorine::web {

void StartGuard() {
    constexpr int timeToTidy = 20'000;  // microseconds
    setpgid(0, 0);
    sigset_t ends, before;
    sigemptyset(&ends);
    for (const int end : {SIGTERM, SIGCHLD, SIGHUP}) sigaddset(&ends, end);
    sigprocmask(SIG_BLOCK, &ends, &before);
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (fork() == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        sigprocmask(SIG_SETMASK, &before, nullptr);
        return;
    }
    int signal = 0;
    sigwait(&ends, &signal);
    kill(0, SIGTERM);
    usleep(timeToTidy);
    kill(0, SIGKILL);
}

}
