#include "host/draw/window.h"

#include "host/input/input_reader.h"
#include "support/patience.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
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

// For a program that this test starts, and with which the display ends.
static bool HasDisplay() {
    alarm(100);  // an X error may hold its program for ever, rather than end it
    int number = 0;
    FILE* const server = popen("exec Xvfb -terminate -displayfd 1 -screen 0 640x480x24 2>/dev/null", "r");
    if (!server || std::fscanf(server, "%d", &number) != 1) return false;
    // A bus that is started for it would stay on the display, and keep that from ending.
    const std::pair<const char*, std::string> settings[] = {{"DISPLAY", ":" + std::to_string(number)},
                                                            {"SDL_VIDEODRIVER", "x11"},
                                                            {"DBUS_SESSION_BUS_ADDRESS", "disabled:"}};
    for (auto& [name, value] : settings) setenv(name, value.c_str(), true);
    return true;
}

static bool OpensWithoutDrivers() {
    setenv("VELMORINE_CARD", "1", true), setenv("GALLIUM_DRIVER", "nowhere", true);
    if (!HasDisplay()) return false;
    const Window window({320, 200});
    return window.open() && SDL_GetWindowSurface(Window::Current()) && NobodyElseSeesIt();
}

static bool KnowsWhenAnotherProgramHasTheKeyboard() {
    setenv("VELMORINE_CARD", "0", true);
    int turn[2];
    if (!HasDisplay() || pipe(turn) != 0) return false;
    const pid_t neighbour = fork();
    if (neighbour == 0) {
        alarm(100);
        char go;
        if (read(turn[0], &go, 1) != 1) _exit(1);
        const Window other({99, 99});  // takes the keyboard
        pause();
    }
    const Window window({320, 200});
    InputReader reader;
    const auto comes = [&](bool isAway, bool hasKeyboard) {
        return ComesTrue([&] {
            reader.Frame({320, 200});
            return Input::now.away == isAway && (SDL_GetKeyboardFocus() != nullptr) == hasKeyboard;
        });
    };
    bool isRight = comes(false, true) && write(turn[1], "!", 1) == 1 && comes(true, false);
    reader.Take({.button = {.type = SDL_MOUSEBUTTONDOWN}});
    isRight = isRight && comes(false, false);  // who presses something is there
    reader.Take({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}});
    isRight = isRight && comes(true, false);
    SDL_SetWindowInputFocus(Window::Current());
    isRight = isRight && comes(false, true);
    kill(neighbour, SIGKILL);
    return isRight;
}

struct WindowDeathTest : testing::Test {
    void SetUp() override {
        if (std::system("command -v Xvfb >/dev/null") != 0) GTEST_SKIP() << "there is no display to try it on";
        GTEST_FLAG_SET(death_test_style, "threadsafe");  // the display is that program's own, and ends with it
    }
};

TEST_F(WindowDeathTest, IsPaintedWithoutTheCardWhoseDriverIsBroken) {
    EXPECT_EXIT(_exit(!OpensWithoutDrivers()), testing::ExitedWithCode(0), "can't draw on the graphics card");
}

TEST_F(WindowDeathTest, TellsWhenThePlayerIsAtAnotherOne) {
    EXPECT_EXIT(_exit(!KnowsWhenAnotherProgramHasTheKeyboard()), testing::ExitedWithCode(0), "");
}

}
