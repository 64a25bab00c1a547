#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace velmorine {

// Gives the game access to values from the operating system and the application's settings.
class SystemBridge {
public:
    enum Key {
        SYSBRIDGE_KEY_MONOTONIC_TIME = 0,  // in milliseconds, as a uint64_t
        SYSBRIDGE_KEY_BUNDLE_IDENTIFIER = 1,
        SYSBRIDGE_KEY_BUNDLE_VERSION = 2,
        SYSBRIDGE_KEY_BUNDLE_VERSION_CODE = 3,  // as an int32_t
        SYSBRIDGE_KEY_CIPHER = 100,             // the key for encrypting requests and data
    };
    template <class Value> using Provider = std::function<std::optional<Value>(int key)>;

    static void Open() { opened_ = true; }
    static void Close() { opened_ = false; }
    // Sets the function that provides all values of one type: std::string, int32_t, uint32_t, int64_t, uint64_t, float
    // or double.
    template <class Value> static void Register(Provider<Value> provider) { provider_<Value> = std::move(provider); }

    static std::string CopyStringManaged(int key) { return Get<std::string>(key, ""); }
    static int32_t GetIntManaged(int key, int32_t defaultValue) { return Get(key, defaultValue); }
    static uint32_t GetUIntManaged(int key, uint32_t defaultValue) { return Get(key, defaultValue); }
    static int64_t GetLongManaged(int key, int64_t defaultValue) { return Get(key, defaultValue); }
    static uint64_t GetULongManaged(int key, uint64_t defaultValue) { return Get(key, defaultValue); }
    static float GetFloatManaged(int key, float defaultValue) { return Get(key, defaultValue); }
    static double GetDoubleManaged(int key, double defaultValue) { return Get(key, defaultValue); }

    static uint64_t MonotonicTime() { return GetULongManaged(SYSBRIDGE_KEY_MONOTONIC_TIME, 0); }
    static std::string BundleIdentifier() { return CopyStringManaged(SYSBRIDGE_KEY_BUNDLE_IDENTIFIER); }
    static std::string BundleVersion() { return CopyStringManaged(SYSBRIDGE_KEY_BUNDLE_VERSION); }
    static int32_t BundleVersionCode() { return GetIntManaged(SYSBRIDGE_KEY_BUNDLE_VERSION_CODE, 0); }

private:
    template <class Value> static Value Get(int key, Value defaultValue) {
        const auto value = opened_ && provider_<Value> ? provider_<Value>(key) : std::nullopt;
        return value.value_or(defaultValue);
    }

    static inline bool opened_ = false;
    template <class Value> static inline Provider<Value> provider_;
};

// Stores text values for SystemBridge. The encryption key is secret and must never be logged.
class QVNative {
public:
    static void SetText(int key, std::string text) { texts_[key] = std::move(text); }
    static void Setup() {
        SystemBridge::Register<std::string>([](int key) {
            const auto found = texts_.find(key);
            return found == texts_.end() ? std::nullopt : std::optional(found->second);
        });
    }

private:
    static inline std::map<int, std::string> texts_;
};

}
