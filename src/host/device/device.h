#pragma once
#include "host/device/opening.h"
#include "host/draw/geometry.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace velmorine::host {

// What the game knows of the device it runs on, and the little that it can ask of it.
struct Device {
    enum class Network { None, Mobile, Local };
    static Network Reach();                     // asked each frame in play
    static inline bool serverIsInside = false;  // the game's server runs on this device: it can always be reached

    static inline Vec2 screen = kReferenceSize;  // pixels of the window
    static Rect SafeArea() { return {{0, 0}, screen}; }

    static std::string Language();  // of the system, as "ko", "ja", "en"
    static std::string System();    // as "Debian GNU/Linux 12 (bookworm)"
    static std::string Model();
    static std::string Id();  // made at the first start, and kept
    static int64_t FreeMegabytes(const std::string& folder);

    struct Circumstances {
        std::optional<Network> network;
        std::optional<int64_t> freeMegabytes;
    };
    static inline Circumstances pretended;  // in place of what the system says, for tests

    static void SetClipboard(const std::string& text);
    static std::string Clipboard();
    static bool IsSeen();                                // there is a desktop, and not only a picture of the game
    static Opening OpenAddress(const std::string& url);  // in the browser or mail program: http, https and mailto only
    static inline std::function<void(const std::string& url)> opener;  // in place of these, for tests

    // A box of the desktop, beside which the game goes on; without a desktop, a line in the log.
    static void ShowAlert(const std::string& title, const std::string& message, const std::string& button);

    static void StayAwake(bool awake);  // the screen does not go to sleep
    static bool staysAwake();
    static inline int frameRate = 60;
    static inline bool multiTouch = false;  // else only one finger at a time counts
    static inline bool quits = false;       // ends the game after this frame
};

}
