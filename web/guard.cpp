#include "guard.h"

#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>

namespace velmorine::web {

void StartProcessGuard() {
    constexpr int shutdownMicroseconds = 20'000;
    setpgid(0, 0);
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    const pid_t guardedProcess = getpid();
    if (fork() != 0) return;
    // WebKit may start threads as soon as it is loaded. So after this fork, only call functions that take no locks:
    // another thread may have held a lock, which would then never be released.
    sigset_t terminationSignals;
    sigemptyset(&terminationSignals), sigaddset(&terminationSignals, SIGTERM);
    sigprocmask(SIG_BLOCK, &terminationSignals, nullptr);
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (int signal = 0; getppid() == guardedProcess) sigwait(&terminationSignals, &signal);
    kill(0, SIGTERM);
    usleep(shutdownMicroseconds);
    kill(0, SIGKILL);
}

}
