#include "app/run.h"

#include <unistd.h>

#include <csignal>
#include <cstdio>

// Closing the terminal quits the game like closing its window. A game that hangs is killed.
static void QuitWithTerminal(int) {
    constexpr unsigned timeToQuit = 60;  // seconds
    alarm(timeToQuit);
    std::raise(SIGTERM);
}

int main(int count, char** words) {
    using namespace velmorine;
    const Options options = ReadOptions({words + 1, words + count});
    if (!options.fault.empty()) return std::fprintf(stderr, "%s\n\n%s", options.fault.c_str(), kHelp), 2;
    if (options.help) return std::fputs(kHelp, stdout), 0;
    std::signal(SIGPIPE, SIG_IGN);  // the log pipe may be closed
    // With nohup, the game keeps running after its terminal is closed.
    if (std::signal(SIGHUP, QuitWithTerminal) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    return Run(options);
}
