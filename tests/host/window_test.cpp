#include "host/draw/window.h"

#include "host/input/input_reader.h"
#include "support/patience.h"

#include <SDL2/SDL.h>
#include <X11/Xlib.h>  // safe here: GoogleTest is precompiled, so X11's macros can't break it
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <sstream>

namespace velmorine::host {

// Without a graphics card, the window's pixels are in memory shared with the X server. Checks that other users can't
// access this memory.
static bool HidesPixelsFromOthers() {
    std::ifstream list("/proc/sysvipc/shm");
    std::string line;
    bool isShared = false;
    while (std::getline(list, line)) {
        long key = 0, number = 0, rights = 0, size = 0, creator = 0;
        std::istringstream(line) >> key >> number >> std::oct >> rights >> std::dec >> size >> creator;
        if (creator != getpid()) continue;
        isShared = true;
        if (rights & 077) return std::fputs("other users can read the window's pixels\n", stderr), false;
    }
    return isShared;
}

// Starts a virtual display, which ends with this process, even if the process crashes.
static bool StartDisplay() {
    alarm(2 * timeoutSeconds);  // ends this process if it hangs, which can happen after an X error
    int number = 0;
    FILE* const server = popen("exec setpriv --pdeathsig TERM Xvfb -displayfd 1 -screen 0 640x480x24 2>/dev/null", "r");
    if (!server || std::fscanf(server, "%d", &number) != 1) return false;
    const std::pair<const char*, std::string> settings[] = {{"DISPLAY", ":" + std::to_string(number)},
                                                            {"SDL_VIDEODRIVER", "x11"},
                                                            {"DBUS_SESSION_BUS_ADDRESS", "disabled:"}};
    for (auto& [name, value] : settings) setenv(name, value.c_str(), true);
    return true;
}

static bool OpensWithBrokenDriver() {
    setenv("VELMORINE_CARD", "1", true), setenv("GALLIUM_DRIVER", "nowhere", true);
    if (!StartDisplay()) return false;
    const Window window({320, 200});
    return window.isOpen() && SDL_GetWindowSurface(Window::Current()) && HidesPixelsFromOthers();
}

static bool NoticesLossOfTheKeyboard() {
    setenv("VELMORINE_CARD", "0", true);
    if (!StartDisplay()) return false;
    const Window window({320, 200});
    InputReader reader;
    const auto waitForState = [&](bool isAway, bool hasKeyboard) {
        const auto isReached = [&] {
            reader.ReadInput({320, 200});
            return Input::now.isUnfocused == isAway && (SDL_GetKeyboardFocus() != nullptr) == hasKeyboard;
        };
        const bool result = WaitForCondition(isReached, [] { usleep(1000); });  // leaves processor time for the display
        if (!result) std::fprintf(stderr, "not reached: isAway %d, hasKeyboard %d\n", isAway, hasKeyboard);
        return result;
    };
    if (!waitForState(false, true)) return false;
    Display* const otherProgram = XOpenDisplay(nullptr);  // a second connection counts as another program
    const XID otherWindow = XCreateSimpleWindow(otherProgram, DefaultRootWindow(otherProgram), 0, 0, 9, 9, 0, 0, 0);
    XMapWindow(otherProgram, otherWindow), XSetInputFocus(otherProgram, otherWindow, RevertToNone, CurrentTime),
        XFlush(otherProgram);
    if (!waitForState(true, false)) return false;
    reader.HandleEvent({.button = {.type = SDL_MOUSEBUTTONDOWN}});
    if (!waitForState(false, false)) return false;  // a click resets `isUnfocused`, even without the keyboard focus
    reader.HandleEvent({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}});
    if (!waitForState(true, false)) return false;
    SDL_SetWindowInputFocus(Window::Current());
    return waitForState(false, true);
}

struct WindowDeathTest : testing::Test {
    void SetUp() override {
        if (std::system("command -v Xvfb >/dev/null") != 0) GTEST_SKIP() << "Xvfb isn't installed";
        GTEST_FLAG_SET(death_test_style, "threadsafe");  // runs the test in a new process, with its own display
    }
};

TEST_F(WindowDeathTest, DrawsWithoutTheGraphicsCardIfItsDriverIsBroken) {
    EXPECT_EXIT(_exit(!OpensWithBrokenDriver()), testing::ExitedWithCode(0), "can't draw on the graphics card");
}

TEST_F(WindowDeathTest, ReportsWhenAnotherWindowHasTheKeyboard) {
    EXPECT_EXIT(_exit(!NoticesLossOfTheKeyboard()), testing::ExitedWithCode(0), "");
}

}
