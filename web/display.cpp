#include "display.h"

#include <X11/Xauth.h>
#include <gdk/gdkx.h>
#include <gtk/gtk.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>
#include <string>

namespace velmorine::web {

// Gives its number, or nothing.
static std::string StartServer() {
    int ends[2];
    if (pipe(ends) != 0) return "";
    if (fork() == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        close(ends[0]);
        const std::string end = std::to_string(ends[1]);
        execlp("Xvfb", "Xvfb", "-displayfd", end.c_str(), "-screen", "0", "1920x1080x24", "-extension", "GLX",
               "-noreset", nullptr);
        _exit(1);
    }
    close(ends[1]);
    std::string number;
    for (char letter; read(ends[0], &letter, 1) == 1 && letter != '\n';) number += letter;
    close(ends[0]);
    return number;
}

// Nobody else on this machine may look at it.
static void LockOut() {
    const std::string kind = "localuser", name = "#" + std::to_string(getuid());
    XServerInterpretedAddress user{int(kind.size()), int(name.size()), const_cast<char*>(kind.data()),
                                   const_cast<char*>(name.data())};
    XHostAddress self{FamilyServerInterpreted, 0, reinterpret_cast<char*>(&user)}, all{FamilyLocalHost, 0, nullptr};
    Display* const display = gdk_x11_get_default_xdisplay();
    XAddHost(display, &self), XRemoveHost(display, &all);
    XSync(display, false);
}

bool OpenDisplay() {
    const std::string number = StartServer();
    if (number.empty()) return false;
    for (const char* name : {"WAYLAND_DISPLAY", "XAUTHORITY", "GTK_MODULES", "GTK_THEME"}) unsetenv(name);
    const std::pair<const char*, std::string> settings[] = {
        {"DISPLAY", ":" + number},       {"GDK_BACKEND", "x11"},
        {"GDK_RENDERING", "image"},      {"GDK_SCALE", "1"},
        {"GTK_IM_MODULE", "none"},       {"NO_AT_BRIDGE", "1"},
        {"GSETTINGS_BACKEND", "memory"}, {"DBUS_SESSION_BUS_ADDRESS", "disabled:"}};
    for (auto& [name, value] : settings) setenv(name, value.c_str(), true);
    if (!gtk_init_check(nullptr, nullptr)) return false;
    LockOut();
    g_object_set(gtk_settings_get_default(), "gtk-xft-dpi", 96 * 1024, nullptr);  // the game tells how large a page is
    return true;
}

}
