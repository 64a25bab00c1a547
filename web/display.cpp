#include "display.h"

#include <fcntl.h>
#include <gdk/gdkx.h>
#include <gtk/gtk.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <csignal>
#include <string>

namespace velmorine::web {

// Creates an X authority file in memory, which is valid for any display. Returns its descriptor, or -1 on failure. The
// processes that render pages don't inherit it.
static int CreateXauthorityFile() {
    constexpr std::string_view entryHeader("\xFF\xFF\0\0\0\0\0\x12MIT-MAGIC-COOKIE-1\0\x10", 28);
    char entry[entryHeader.size() + 16];
    entryHeader.copy(entry, entryHeader.size());
    const int descriptor = memfd_create("key", MFD_CLOEXEC);
    const bool isComplete =
        getentropy(entry + entryHeader.size(), 16) == 0 && write(descriptor, entry, sizeof entry) == sizeof entry;
    return isComplete ? descriptor : -1;
}

// Starts an X server and returns its display number, or an empty string on failure. Until AllowCurrentUser() is called,
// only clients with the authority file can connect.
static std::string StartDisplayServer(int xauthorityDescriptor, const std::string& xauthorityPath) {
    int pipeEnds[2];
    if (xauthorityDescriptor < 0 || pipe(pipeEnds) != 0) return "";
    if (fork() == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        close(pipeEnds[0]);
        fcntl(xauthorityDescriptor, F_SETFD, 0);  // the X server must inherit it
        const std::string writeEnd = std::to_string(pipeEnds[1]);
        execlp("Xvfb", "Xvfb", "-displayfd", writeEnd.c_str(), "-auth", xauthorityPath.c_str(), "-screen", "0",
               "1920x1080x24", "-extension", "GLX", "-noreset", nullptr);
        _exit(1);
    }
    close(pipeEnds[1]);
    std::string displayNumber;
    for (char character; read(pipeEnds[0], &character, 1) == 1 && character != '\n';) displayNumber += character;
    close(pipeEnds[0]);
    return displayNumber;
}

// Lets all processes of the current user connect to the display. The ones that render pages need this, because they
// don't have the authority file.
static void AllowCurrentUser() {
    const std::string addressType = "localuser", userName = "#" + std::to_string(getuid());
    XServerInterpretedAddress userAddress{int(addressType.size()), int(userName.size()),
                                          const_cast<char*>(addressType.data()), const_cast<char*>(userName.data())};
    XHostAddress host{FamilyServerInterpreted, 0, reinterpret_cast<char*>(&userAddress)};
    Display* const display = gdk_x11_get_default_xdisplay();
    XAddHost(display, &host);
    XSync(display, false);
}

bool OpenDisplay() {
    const int xauthorityDescriptor = CreateXauthorityFile();
    const std::string xauthorityPath = "/proc/self/fd/" + std::to_string(xauthorityDescriptor),
                      displayNumber = StartDisplayServer(xauthorityDescriptor, xauthorityPath);
    if (displayNumber.empty()) return false;
    for (const char* name : {"WAYLAND_DISPLAY", "GTK_MODULES", "GTK_THEME"}) unsetenv(name);
    const std::pair<const char*, std::string> settings[] = {
        {"DISPLAY", ":" + displayNumber}, {"GDK_BACKEND", "x11"},
        {"GDK_RENDERING", "image"},       {"GDK_SCALE", "1"},
        {"GTK_IM_MODULE", "none"},        {"NO_AT_BRIDGE", "1"},
        {"GSETTINGS_BACKEND", "memory"},  {"DBUS_SESSION_BUS_ADDRESS", "disabled:"}};
    for (auto& [name, value] : settings) setenv(name, value.c_str(), true);
    setenv("XAUTHORITY", xauthorityPath.c_str(), true);
    if (!gtk_init_check(nullptr, nullptr)) return false;
    unsetenv("XAUTHORITY");
    AllowCurrentUser();
    // Use a fixed resolution, because the game sets the zoom.
    g_object_set(gtk_settings_get_default(), "gtk-xft-dpi", 96 * 1024, nullptr);
    return true;
}

}
