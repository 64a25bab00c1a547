#pragma once
#include "host/device/opening.h"
#include "host/draw/geometry.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace velmorine::host {

struct Device {
    enum class Network { None, Mobile, Local };
    static Network GetNetwork();                // cheap enough to call each frame
    static inline bool serverIsInside = false;  // the game server runs on this device, so it can always be reached

    static inline Vec2 screen = kReferenceSize;  // size of the drawn frame in pixels; see Window::resolutionScale
    static Rect SafeArea() { return {{0, 0}, screen}; }

    static std::string Language();  // system language, such as "ko", "ja" or "en"
    static std::string System();    // such as "Debian GNU/Linux 12 (bookworm)"
    static std::string Model();
    static std::string Id();  // a random ID, created on first use and then stored
    static int64_t FreeMegabytes(const std::string& folder);

    struct TestOverrides {
        std::optional<Network> network;
        std::optional<int64_t> freeMegabytes;
    };
    static inline TestOverrides testOverrides;  // for tests: replaces what the system reports

    static void SetClipboard(const std::string& text);
    static std::string Clipboard();
    static bool HasScreen();                             // whether there is a desktop and the game isn't off-screen
    static Opening OpenAddress(const std::string& url);  // in the browser or mail program; http, https and mailto only
    static inline std::function<void(const std::string& url)> opener;  // for tests: called instead of a browser

    // Shows a message box without blocking the game. Without a desktop, logs the message.
    static void ShowAlert(const std::string& title, const std::string& message, const std::string& button);

    static void StayAwake(bool awake);  // whether to keep the screen on
    static bool staysAwake();
    static inline int frameRate = 60;
    static inline bool multiTouch = false;  // if false, only one finger is tracked at a time
    static inline bool quits = false;       // if set, the game ends after this frame
};

}
