#include "app/run.h"

#include <csignal>
#include <cstdio>

int main(int count, char** words) {
    using namespace velmorine;
    const Options options = ReadOptions({words + 1, words + count});
    if (!options.fault.empty()) return std::fprintf(stderr, "%s\n\n%s", options.fault.c_str(), kHelp), 2;
    if (options.help) return std::fputs(kHelp, stdout), 0;
    std::signal(SIGPIPE, SIG_IGN);  // who reads the log may leave
    return Run(options);
}
