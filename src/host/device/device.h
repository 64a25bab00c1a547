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
    static Network GetNetwork();
    // Whether the game server runs on this device, so that no network is needed.
    static inline bool hasLocalServer = false;
    // Whether the game runs its own server, which other devices can't use.
    static inline bool hasOwnServer = false;

    static inline Vec2 frameSize = kReferenceSize;  // size of the drawn frame in pixels
    static Rect SafeArea() { return {{0, 0}, frameSize}; }

    static std::string Language();    // returns the system language, such as "ko", "ja" or "en"
    static std::string SystemName();  // returns the operating system, such as "Debian GNU/Linux 12 (bookworm)"
    static std::string ModelName();
    static std::string Id();  // returns a random ID that is stored with the player's data
    static int64_t FreeMegabytes(const std::string& folder);

    struct TestOverrides {
        std::optional<Network> network;
        std::optional<int64_t> freeMegabytes;
    };
    static inline TestOverrides testOverrides;  // overrides what the system reports; only for tests

    static void SetClipboard(const std::string& text);
    static std::string Clipboard();
    // Returns false if the game runs off-screen or has no video driver.
    static bool HasScreen();
    static Opening OpenUrl(const std::string& url);  // opens a web page or an e-mail draft outside the game
    // If set, this is called instead of opening the URL. Only for tests.
    static inline std::function<void(const std::string& url)> onOpenUrl;

    // Shows a message box without pausing the game. If HasScreen() is false, only logs the message.
    static void ShowAlert(const std::string& title, const std::string& message, const std::string& buttonText);

    static void StayAwake(bool awake);  // keeps the screen on, or lets it turn off again
    static bool staysAwake();
    static inline int frameRate = 60;
    static inline bool multiTouch = false;  // if false, additional fingers are ignored
    static inline bool mustQuit = false;    // set this to quit the game after the current frame
};

}
