#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <string>

namespace velmorine {

// Texts that the system and the application's settings give to the game, each under a number.
class SystemBridge {
public:
    enum Key {
        SYSBRIDGE_KEY_BUNDLE_IDENTIFIER = 1,
        SYSBRIDGE_KEY_BUNDLE_VERSION = 2,
        SYSBRIDGE_KEY_CIPHER = 100,  // key text of the ciphers and of the web view's channel
    };
    using Provider = std::function<std::string(int key)>;  // an empty text where it has none

    static void Open() { opened_ = true; }
    static void Close() { opened_ = false; }
    static void Register(Provider provider) { provider_ = std::move(provider); }

    static std::string CopyStringManaged(int key) { return opened_ && provider_ ? provider_(key) : ""; }
    static uint64_t MonotonicTime();  // ms
    static std::string BundleIdentifier() { return CopyStringManaged(SYSBRIDGE_KEY_BUNDLE_IDENTIFIER); }
    static std::string BundleVersion() { return CopyStringManaged(SYSBRIDGE_KEY_BUNDLE_VERSION); }

private:
    static inline bool opened_ = false;
    static inline Provider provider_;
};

// Provides the texts from the application's settings. Some are secret: none is ever logged.
class QVNative {
public:
    static void SetText(int key, std::string text) { texts_[key] = std::move(text); }
    static void Setup() {
        SystemBridge::Register([](int key) {
            const auto found = texts_.find(key);
            return found == texts_.end() ? "" : found->second;
        });
    }

private:
    static inline std::map<int, std::string> texts_;
};

}
