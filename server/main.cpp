// Runs the game's server as a separate program until it is terminated: velmorine_server [--port N] [--accounts FOLDER]
#include "foundation/folders.h"
#include "foundation/log.h"
#include "foundation/text/parse_integer.h"
#include "server.h"

#include <csignal>

int main(int count, char** words) {
    using namespace velmorine;
    server::Options options{.assets = Folders::assets, .accounts = Folders::persistent + "server"};
    for (int i = 1; i < count; i += 2) {
        const std::string word = words[i], value = i + 1 < count ? words[i + 1] : "";
        const auto port = ParseInteger(value);
        if (word == "--port" && port && *port > 0 && *port < 65536) options.port = *port;
        else if (word == "--accounts" && !value.empty()) options.accounts = value;
        else return std::fputs("usage: velmorine_server [--port N] [--accounts FOLDER]\n", stderr), 2;
    }
    std::signal(SIGPIPE, SIG_IGN);  // the log pipe may be closed
    sigset_t ends;
    sigemptyset(&ends), sigaddset(&ends, SIGINT), sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before any thread starts: they inherit the mask

    const server::Server server(options);
    if (!server.fault().empty()) return Log("{}", server.fault()), 1;
    std::printf("The server is running at %s\n", server.address().c_str()), std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
}
