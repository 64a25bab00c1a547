/*
 * Answers questions about the computer by asking SDL, the kernel and system files, and passes
 * alerts and links on to the desktop. A failed lookup can look like a real answer, as with "PC" or
 * 0 megabytes. Test overrides come before the real network and disk checks. HasScreen() decides
 * whether alerts and links may reach the desktop or are only logged.
 */
#include "host/device/device.h"

#include "foundation/folders.h"
#include "foundation/log.h"
#include "host/time/clock.h"

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <pthread.h>
#include <sys/prctl.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

namespace velmorine::host {

void Device::StayAwake(bool awake) { awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }
bool Device::staysAwake() { return !SDL_IsScreenSaverEnabled(); }

static std::string ReadFirstLine(const std::string& path) {
    std::string line;
    std::getline(std::ifstream(path), line);
    return line;
}

static bool HasNetwork() {
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return true;  // can't tell, so the game should at least try to connect
    bool isConnected = false;
    for (const ifaddrs* interface = interfaces; interface; interface = interface->ifa_next) {
        // An interface without an address has a null `ifa_addr`.
        const int family = interface->ifa_addr ? interface->ifa_addr->sa_family : AF_UNSPEC;
        // One running interface with an IPv4 or IPv6 address is enough. Loopback doesn't count,
        // because it exists even without a network.
        isConnected |= (family == AF_INET || family == AF_INET6) && (interface->ifa_flags & IFF_RUNNING) &&
                       !(interface->ifa_flags & IFF_LOOPBACK);
    }
    freeifaddrs(interfaces);
    return isConnected;
}

Device::Network Device::GetNetwork() {
    static double lastCheckTime = -1;
    static bool hasNetwork = false;
    if (testOverrides.network) return *testOverrides.network;
    if (hasLocalServer) return Network::Local;
    // Interfaces are listed at most once a second: after a check at 10.0, calls up to 11.0 get the
    // stored answer. The starting value of -1 forces the first check.
    if (lastCheckTime < 0 || Clock::realTime > lastCheckTime + 1)
        lastCheckTime = Clock::realTime, hasNetwork = HasNetwork();
    // The kind of connection isn't examined, so Mobile can only come from the test override.
    return hasNetwork ? Network::Local : Network::None;
}

std::string Device::Language() {
    SDL_Locale* preferredLocales = SDL_GetPreferredLocales();
    // The first locale is the preferred one. Its text belongs to the block freed below, so it must
    // be copied first.
    const std::string language = preferredLocales && preferredLocales->language ? preferredLocales->language : "en";
    SDL_free(preferredLocales);
    return language;
}

std::string Device::SystemName() {
    std::ifstream releaseFile("/etc/os-release");
    // The name is cut out between its quotes: the prefix takes 13 characters and the closing quote
    // 1. A value without quotes doesn't match and leads to "Linux".
    constexpr std::string_view namePrefix = "PRETTY_NAME=\"";
    for (std::string line; std::getline(releaseFile, line);)
        if (line.starts_with(namePrefix)) return line.substr(namePrefix.size(), line.size() - namePrefix.size() - 1);
    return "Linux";
}

std::string Device::ModelName() {
    const std::string name = ReadFirstLine("/sys/class/dmi/id/product_name");
    return name.empty() ? "PC" : name;
}

std::string Device::Id() {
    const std::string path = Folders::persistent + "device_id";
    std::string id = ReadFirstLine(path);
    if (!id.empty()) return id;
    // The kernel makes up a new UUID at each read, so the ID only lasts if it is stored.
    id = ReadFirstLine("/proc/sys/kernel/random/uuid");
    std::error_code error;
    std::filesystem::create_directories(Folders::persistent, error);
    // `std::endl` flushes, so that a full disk shows in the stream's state right here. A folder
    // that couldn't be created makes this fail too, which is why `error` isn't checked.
    if (!(std::ofstream(path) << id << std::endl)) Log("{}: can't be written, so the device ID will change", path);
    return id;
}

int64_t Device::FreeMegabytes(const std::string& folder) {
    if (testOverrides.freeMegabytes) return *testOverrides.freeMegabytes;
    std::error_code error;
    const auto space = std::filesystem::space(folder, error);
    // Shifting by 20 turns bytes into megabytes: 5,368,709,120 becomes 5120. A folder that can't
    // be queried counts as full.
    return error ? 0 : space.available >> 20;
}

void Device::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

std::string Device::Clipboard() {
    char* clipboardText = SDL_GetClipboardText();
    const std::string text = clipboardText ? clipboardText : "";
    SDL_free(clipboardText);
    return text;
}

bool Device::HasScreen() {
    const char* videoDriver = SDL_GetCurrentVideoDriver();
    return videoDriver && std::string_view(videoDriver) != "offscreen";
}

// Blocks until the player closes the message box. SDL shows it in a child process, which must be killed along with the
// game. Otherwise, it would keep the player's data locked.
static void ShowMessageBox(const std::string& title, const std::string& message, const std::string& buttonText) {
    static thread_local bool isMessageBoxThread = false;
    // The handler is registered once and then runs in the child after each fork of the process.
    // The child starts with a copy of the forking thread's flag, so only children forked for a
    // message box are tied to the game.
    [[maybe_unused]] static const int isForkHandlerSet = pthread_atfork(nullptr, nullptr, [] {
        if (isMessageBoxThread) prctl(PR_SET_PDEATHSIG, SIGKILL);
    });
    isMessageBoxThread = true;
    const SDL_MessageBoxButtonData closeButton{
        .flags = SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT | SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT,
        .text = buttonText.c_str()};
    const SDL_MessageBoxData messageBox{.flags = SDL_MESSAGEBOX_INFORMATION,
                                        .title = title.c_str(),
                                        .message = message.c_str(),
                                        .numbuttons = 1,
                                        .buttons = &closeButton};
    int pressedButton;
    // If no box can be shown, the message at least reaches the log.
    if (SDL_ShowMessageBox(&messageBox, &pressedButton) != 0) Log("{}: {} ({})", title, message, SDL_GetError());
}

void Device::ShowAlert(const std::string& title, const std::string& message, const std::string& buttonText) {
    // The thread gets its own copies of the strings, because it can outlive the caller's.
    if (HasScreen()) std::thread(ShowMessageBox, title, message, buttonText).detach();
    else Log("{}: {}", title, message);
}

Opening Device::OpenUrl(const std::string& url) {
    // Other schemes, such as `file:`, are refused before the test hook is called, so tests see the
    // same refusals.
    if (!url.starts_with("http:") && !url.starts_with("https:") && !url.starts_with("mailto:"))
        return Log("address not allowed: {}", url), Opening(false);
    if (onOpenUrl) return onOpenUrl(url), Opening(true);
    if (!HasScreen()) return Log("no desktop, so no browser is opened"), Opening(false);
    return Opening(url);
}

}
