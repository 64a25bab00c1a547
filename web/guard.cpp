#include "guard.h"

#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>

namespace velmorine::web {

void StartGuard() {
    constexpr int shutdownTime = 20'000;  // microseconds
    setpgid(0, 0);
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    const pid_t process = getpid();
    if (fork() != 0) return;
    // When it is loaded, WebKit starts threads in this process. So after the fork, only call functions that take no
    // locks: otherwise, this could wait forever.
    sigset_t endSignal;
    sigemptyset(&endSignal), sigaddset(&endSignal, SIGTERM);
    sigprocmask(SIG_BLOCK, &endSignal, nullptr);
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (int signal = 0; getppid() == process) sigwait(&endSignal, &signal);
    kill(0, SIGTERM);
    usleep(shutdownTime);
    kill(0, SIGKILL);
}

}
