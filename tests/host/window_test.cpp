#include "host/draw/window.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <sstream>

namespace velmorine::host {

// Such a window's picture lies in memory that the desktop reads, too.
static bool NobodyElseSeesIt() {
    std::ifstream list("/proc/sysvipc/shm");
    std::string line;
    bool isShared = false;
    while (std::getline(list, line)) {
        long key = 0, number = 0, rights = 0, size = 0, maker = 0;
        std::istringstream(line) >> key >> number >> std::oct >> rights >> std::dec >> size >> maker;
        if (maker != getpid()) continue;
        isShared = true;
        if (rights & 077) return std::fputs("others see the window\n", stderr), false;
    }
    return isShared;
}

static bool OpensWithoutDrivers() {
    alarm(100);  // an X error may hold its program for ever, rather than end it
    int number = 0;
    FILE* const server = popen("exec Xvfb -terminate -displayfd 1 -screen 0 640x480x24 2>/dev/null", "r");
    if (!server || std::fscanf(server, "%d", &number) != 1) return false;
    // A bus that is started for it would stay on the display, and keep that from ending.
    const std::pair<const char*, std::string> settings[] = {{"DISPLAY", ":" + std::to_string(number)},
                                                            {"SDL_VIDEODRIVER", "x11"},
                                                            {"VELMORINE_CARD", "1"},
                                                            {"GALLIUM_DRIVER", "nowhere"},
                                                            {"DBUS_SESSION_BUS_ADDRESS", "disabled:"}};
    for (auto& [name, value] : settings) setenv(name, value.c_str(), true);
    const Window window({320, 200});
    return window.open() && SDL_GetWindowSurface(Window::Current()) && NobodyElseSeesIt();
}

TEST(WindowDeathTest, IsPaintedWithoutTheCardWhoseDriverIsBroken) {
    if (std::system("command -v Xvfb >/dev/null") != 0) GTEST_SKIP() << "there is no display to try it on";
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // the display is that program's own, and ends with it
    EXPECT_EXIT(_exit(!OpensWithoutDrivers()), testing::ExitedWithCode(0), "the graphics card does not draw");
}

}
