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

constexpr double kTimeToFail = 2;  // in seconds; a program that runs for longer has probably opened the address

// Lists graphical browsers, because xdg-open might otherwise start a text browser, which the player can't see.
constexpr char kBrowsers[] = "BROWSER=x-www-browser:firefox:chromium:google-chrome:epiphany:konqueror";

std::vector<char*> BrowserEnvironment() {
    std::vector<char*> variables;
    for (char** variable = environ; *variable; ++variable) variables.push_back(*variable);
    if (!getenv("BROWSER")) variables.push_back(const_cast<char*>(kBrowsers));
    variables.push_back(nullptr);
    return variables;
}

// Starts xdg-open with the address as a single argument. No shell is involved, so the address can't run commands.
int Spawn(pid_t& process, const std::string& address) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (const int file : {0, 1, 2}) posix_spawn_file_actions_addopen(&files, file, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_addclosefrom_np(&files, 3);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
    char program[] = "xdg-open";
    char* const arguments[] = {program, const_cast<char*>(address.c_str()), nullptr};
    const int error = posix_spawnp(&process, program, &files, &attributes, arguments, BrowserEnvironment().data());
    posix_spawnattr_destroy(&attributes), posix_spawn_file_actions_destroy(&files);
    return error;
}

}

Opening::Opening(const std::string& address) : state_(MakeStatus(Trying)) {
    pid_t process = 0;
    if (const int error = Spawn(process, address)) {
        Log("xdg-open: {}", std::strerror(error));
        *state_ = Failed;
        return;
    }
    deadline_ = Clock::real + kTimeToFail;
    std::thread([process, status = state_] {
        int exitStatus = 0;
        while (waitpid(process, &exitStatus, 0) < 0 && errno == EINTR);
        if (exitStatus != 0) Log("xdg-open: couldn't open the address");
        *status = exitStatus == 0 ? Opened : Failed;
    }).detach();
}

bool Opening::IsOver() { return *state_ != Trying || Clock::real >= deadline_; }

}
