// The game's server as a standalone program: velmorine_server [--port N] [--accounts FOLDER]
#include "foundation/folders.h"
#include "foundation/log.h"
#include "foundation/text/parse_integer.h"
#include "server.h"

#include <csignal>

int main(int argumentCount, char** arguments) {
    using namespace velmorine;
    server::Options options{.assetsFolder = Folders::assets, .accountsFolder = Folders::persistent + "server"};
    for (int i = 1; i < argumentCount; i += 2) {
        const std::string option = arguments[i], value = i + 1 < argumentCount ? arguments[i + 1] : "";
        const auto port = ParseInteger(value);
        if (option == "--port" && port && *port > 0 && *port < 65536) options.port = *port;
        else if (option == "--accounts" && !value.empty()) options.accountsFolder = value;
        else return std::fputs("usage: velmorine_server [--port N] [--accounts FOLDER]\n", stderr), 2;
    }
    std::signal(SIGPIPE, SIG_IGN);  // the log pipe may be closed
    sigset_t terminationSignals;
    sigemptyset(&terminationSignals), sigaddset(&terminationSignals, SIGINT), sigaddset(&terminationSignals, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &terminationSignals, nullptr);  // set before any thread starts, so that all inherit it

    const server::Server server(options);
    if (!server.error().empty()) return Log("{}", server.error()), 1;
    std::printf("The server is running at %s\n", server.address().c_str()), std::fflush(stdout);
    int signal = 0;
    sigwait(&terminationSignals, &signal);
    return 0;
}
