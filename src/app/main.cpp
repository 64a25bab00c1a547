#include "app/run.h"

#include <csignal>
#include <cstdio>

int main(int count, char** words) {
    using namespace velmorine;
    const Options options = ReadOptions({words + 1, words + count});
    if (!options.fault.empty()) return std::fprintf(stderr, "%s\n\n%s", options.fault.c_str(), kHelp), 2;
    if (options.help) return std::fputs(kHelp, stdout), 0;
    std::signal(SIGPIPE, SIG_IGN);  // the log pipe may be closed
    // Closing the terminal quits the game like closing its window, unless nohup started it.
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    return Run(options);
}
