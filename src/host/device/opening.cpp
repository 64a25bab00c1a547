/*
 * Hands a URL to xdg-open and learns from its exit status whether that worked. The constructor
 * starts the process and a detached thread, which waits for the exit and writes the result to a
 * status shared with the Opening. IsOver() reads that status, and its deadline keeps a waiting
 * coroutine from hanging on a program that stays open.
 */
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

constexpr double kResultTimeout = 2;  // seconds; if xdg-open is still running by then, it has probably succeeded

// Names graphical browsers, because xdg-open might otherwise start a text browser, which the player can't see.
constexpr char kBrowserVariable[] = "BROWSER=x-www-browser:firefox:chromium:google-chrome:epiphany:konqueror";

std::vector<char*> BrowserEnvironment() {
    std::vector<char*> variables;
    for (char** variable = environ; *variable; ++variable) variables.push_back(*variable);
    // A browser already chosen through this variable is kept.
    if (!getenv("BROWSER")) variables.push_back(const_cast<char*>(kBrowserVariable));
    variables.push_back(nullptr);
    return variables;
}

// Starts xdg-open directly instead of through a shell, so that the URL can't inject commands.
int StartXdgOpen(pid_t& processId, const std::string& url) {
    posix_spawn_file_actions_t fileActions;
    posix_spawn_file_actions_init(&fileActions);
    // The child gets /dev/null as its standard streams and none of the game's other open files.
    // Its own session, set below, detaches it from the game's terminal.
    for (const int descriptor : {0, 1, 2})
        posix_spawn_file_actions_addopen(&fileActions, descriptor, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_addclosefrom_np(&fileActions, 3);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
    char program[] = "xdg-open";
    char* const arguments[] = {program, const_cast<char*>(url.c_str()), nullptr};
    // posix_spawnp returns the error instead of setting errno. The temporary environment lives
    // until the call is over.
    const int error =
        posix_spawnp(&processId, program, &fileActions, &attributes, arguments, BrowserEnvironment().data());
    posix_spawnattr_destroy(&attributes), posix_spawn_file_actions_destroy(&fileActions);
    return error;
}

}

Opening::Opening(const std::string& url) : status_(MakeStatus(Pending)) {
    pid_t processId = 0;
    if (const int error = StartXdgOpen(processId, url)) {
        Log("xdg-open: {}", std::strerror(error));
        *status_ = Failed;
        return;
    }
    deadline_ = Clock::realTime + kResultTimeout;
    // The thread holds its own reference to the status, because the Opening may be gone before
    // xdg-open exits. Waiting also removes the ended process from the process table.
    std::thread([processId, status = status_] {
        int exitStatus = 0;
        while (waitpid(processId, &exitStatus, 0) < 0 && errno == EINTR);
        if (exitStatus != 0) Log("xdg-open: couldn't open the address");
        *status = exitStatus == 0 ? Opened : Failed;
    }).detach();
}

// A request still pending at the deadline is over, and then converts to true.
bool Opening::IsOver() { return *status_ != Pending || Clock::realTime >= deadline_; }

}
