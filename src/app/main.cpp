#include "app/run.h"

#include <unistd.h>

#include <csignal>
#include <cstdio>

// Quits the game properly when its terminal is closed. If the game hangs, the alarm kills it.
static void QuitOnHangup(int) {
    constexpr unsigned quitTimeoutSeconds = 60;
    alarm(quitTimeoutSeconds);
    std::raise(SIGTERM);
}

int main(int argc, char** argv) {
    using namespace velmorine;
    const Options options = ReadOptions({argv + 1, argv + argc});
    if (!options.error.empty()) return std::fprintf(stderr, "%s\n\n%s", options.error.c_str(), kHelp), 2;
    if (options.showsHelp) return std::fputs(kHelp, stdout), 0;
    std::signal(SIGPIPE, SIG_IGN);  // writing to a closed log pipe must not end the game
    // If the game was started with nohup, it keeps running after the terminal is closed.
    if (std::signal(SIGHUP, QuitOnHangup) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    return Run(options);
}
