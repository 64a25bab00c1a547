#include "host/device/opening.h"

#include "foundation/log.h"
#include "host/time/clock.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <thread>

namespace velmorine::host {
namespace {

constexpr double timeToFail = 2;  // seconds after which a program that is still running counts as a success

// Without this, xdg-open would fall back to a text browser, which the player can't see, and report success.
constexpr char browsers[] = "BROWSER=x-www-browser:firefox:chromium:google-chrome:epiphany:konqueror";

std::vector<char*> Surroundings() {
    std::vector<char*> all;
    for (char** each = environ; *each; ++each) all.push_back(*each);
    if (!getenv("BROWSER")) all.push_back(const_cast<char*>(browsers));
    all.push_back(nullptr);
    return all;
}

// Passes the address as one argument, without a shell. The program outlives the game, and inherits none of its open
// files or sockets.
int Spawn(pid_t& program, const std::string& address) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (const int file : {0, 1, 2}) posix_spawn_file_actions_addopen(&files, file, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_addclosefrom_np(&files, 3);
    posix_spawnattr_t own;
    posix_spawnattr_init(&own);
    posix_spawnattr_setflags(&own, POSIX_SPAWN_SETSID);
    char name[] = "xdg-open";
    char* const words[] = {name, const_cast<char*>(address.c_str()), nullptr};
    const int fault = posix_spawnp(&program, name, &files, &own, words, Surroundings().data());
    posix_spawnattr_destroy(&own), posix_spawn_file_actions_destroy(&files);
    return fault;
}

}

Opening::Opening(const std::string& address) : way_(Known(Trying)) {
    pid_t program = 0;
    if (const int fault = Spawn(program, address)) {
        Log("xdg-open: {}", std::strerror(fault));
        *way_ = Failed;
        return;
    }
    patience_ = Clock::real + timeToFail;
    std::thread([program, way = way_] {
        int status = 0;
        while (waitpid(program, &status, 0) < 0 && errno == EINTR);
        if (status != 0) Log("xdg-open: couldn't open the address");
        *way = status == 0 ? Opened : Failed;
    }).detach();
}

bool Opening::Over() { return *way_ != Trying || Clock::real >= patience_; }

}
