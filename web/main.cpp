// Renders web pages for the game. It is a separate program, so the game doesn't link or load WebKit. File descriptor 3
// is a socket to the game, which preserves message boundaries. Descriptor 4 is the memory for the picture.
#include "display.h"
#include "game.h"
#include "guard.h"
#include "hands.h"
#include "page.h"
#include "typing.h"

#include <fcntl.h>

#include <sstream>

using namespace velmorine::web;

static void Do(Page& page, const std::string& said) {
    std::istringstream words(said);
    std::string word;
    words >> word;
    const auto rest = [&] { return said.substr(std::min(said.size(), word.size() + 1)); };
    double x = 0, y = 0, wayX = 0, wayY = 0;
    if (word == "show") {
        std::string language, maker, url;
        std::getline(words >> language >> maker >> std::ws, url);
        page.Show(url, language, maker == "own");
    } else if (word == "size") {
        int width = 1, height = 1;
        double zoom = 1;
        words >> width >> height >> zoom;
        page.Resize(width, height, zoom);
    } else if (word == "hide") {
        page.Hide();
    } else if (word == "back") {
        page.Back();
    } else if (word == "taken") {
        page.picture.Taken();
    } else if (word == "there?") {
        Tell("here");
    } else if (word == "type") {
        Type(page.window(), rest());
    } else if (word == "compose") {
        Compose(rest());
    } else if (word == "key") {
        std::string name;
        bool shift = false, control = false;
        words >> name >> shift >> control;
        PressKey(page.window(), name, shift, control);
    } else if (words >> x >> y >> wayX >> wayY) {
        if (word == "down") MoveMouse(page.window(), x, y, false), PressMouse(page.window(), x, y, true);
        if (word == "move") MoveMouse(page.window(), x, y, true);
        if (word == "up") PressMouse(page.window(), x, y, false);
        if (word == "scroll") Scroll(page.window(), x, y, wayX, wayY);
    }
}

int main() {
    for (const int file : {3, 4}) fcntl(file, F_SETFD, FD_CLOEXEC);  // not inherited by the rendering processes
    StartGuard();
    g_set_application_name("Velmorine");  // shown in the desktop's sound settings
    if (!OpenDisplay()) return 1;
    Page page;
    Listen([&](const std::string& said) { Do(page, said); });
    gtk_main();
}
