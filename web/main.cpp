// Renders web pages for the game. This is a separate program, so that the game doesn't have to load WebKit. File
// descriptor 3 is a socket to the game, which preserves message boundaries. Descriptor 4 is shared memory for the
// rendered frames.
#include "display.h"
#include "game.h"
#include "guard.h"
#include "input.h"
#include "input_method.h"
#include "page.h"

#include <fcntl.h>

#include <sstream>

using namespace velmorine::web;

static void HandleMessage(Page& page, const std::string& message) {
    std::istringstream reader(message);
    std::string command;
    reader >> command;
    const auto readArgument = [&] { return message.substr(std::min(message.size(), command.size() + 1)); };
    double x = 0, y = 0, deltaX = 0, deltaY = 0;
    if (command == "show") {
        std::string language, origin, url;
        std::getline(reader >> language >> origin >> std::ws, url);
        page.Show(url, language, origin == "own");
    } else if (command == "size") {
        int width = 1, height = 1;
        double zoom = 1;
        reader >> width >> height >> zoom;
        page.Resize(width, height, zoom);
    } else if (command == "hide") {
        page.Hide();
    } else if (command == "back") {
        page.Back();
    } else if (command == "taken") {
        page.sharedFrame.OnFrameTaken();
    } else if (command == "there?") {
        SendToGame("here");
    } else if (command == "type") {
        InsertText(page.window(), readArgument());
    } else if (command == "compose") {
        SetComposedText(readArgument());
    } else if (command == "key") {
        std::string keyName;
        bool isShiftDown = false, isControlDown = false;
        reader >> keyName >> isShiftDown >> isControlDown;
        PressKey(page.window(), keyName, isShiftDown, isControlDown);
    } else if (reader >> x >> y >> deltaX >> deltaY) {
        if (command == "down") MoveMouse(page.window(), x, y, false), SendMouseButton(page.window(), x, y, true);
        if (command == "move") MoveMouse(page.window(), x, y, true);
        if (command == "up") SendMouseButton(page.window(), x, y, false);
        if (command == "scroll") Scroll(page.window(), x, y, deltaX, deltaY);
    }
}

int main() {
    for (const int descriptor : {3, 4})
        fcntl(descriptor, F_SETFD, FD_CLOEXEC);  // not inherited by the rendering processes
    StartProcessGuard();
    g_set_application_name("Velmorine");  // shown in the desktop's sound settings
    if (!OpenDisplay()) return 1;
    Page page;
    ListenToGame([&](const std::string& message) { HandleMessage(page, message); });
    gtk_main();
}
