#include "guard.h"

#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>

namespace velmorine::web {

void StartGuard() {
    constexpr int timeToTidy = 20'000;  // microseconds
    setpgid(0, 0);
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    const pid_t self = getpid();
    if (fork() != 0) return;
    // WebKit has already started threads in this process, so only async-signal-safe functions may be called after the
    // fork.
    sigset_t end;
    sigemptyset(&end), sigaddset(&end, SIGTERM);
    sigprocmask(SIG_BLOCK, &end, nullptr);
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (int signal = 0; getppid() == self) sigwait(&end, &signal);
    kill(0, SIGTERM);
    usleep(timeToTidy);
    kill(0, SIGKILL);
}

}
