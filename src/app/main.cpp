#include "app/run.h"

#include <unistd.h>

#include <csignal>
#include <cstdio>

// Quits the game when its terminal is closed, as if the window had been closed. Kills the game if it hangs.
static void QuitOnHangup(int) {
    constexpr unsigned quitTimeout = 60;  // seconds
    alarm(quitTimeout);
    std::raise(SIGTERM);
}

int main(int argCount, char** args) {
    using namespace velmorine;
    const Options options = ReadOptions({args + 1, args + argCount});
    if (!options.fault.empty()) return std::fprintf(stderr, "%s\n\n%s", options.fault.c_str(), kHelp), 2;
    if (options.help) return std::fputs(kHelp, stdout), 0;
    std::signal(SIGPIPE, SIG_IGN);  // the log pipe may be closed
    // With nohup, the game keeps running after the terminal is closed.
    if (std::signal(SIGHUP, QuitOnHangup) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    return Run(options);
}
