#pragma once
#include "basic/game_config.h"
#include "host/draw/geometry.h"

#include <string>
#include <type_traits>

namespace velmorine {

// Reads the configuration table. Returns the default if the table has no suitable value for a key.
class ConfigControl {
    template <class T> using StoredType = std::conditional_t<std::is_convertible_v<T, std::string>, std::string, T>;

public:
    // `key` is a GameConfig value or a number.
    template <class T, class Key> static StoredType<T> GetSafe(T defaultValue, Key key) {
        return Read(StoredType<T>(std::move(defaultValue)), static_cast<int64_t>(key));
    }

private:
    static int Read(int defaultValue, int64_t key);
    static int64_t Read(int64_t defaultValue, int64_t key);
    static int16_t Read(int16_t defaultValue, int64_t key);
    static float Read(float defaultValue, int64_t key);
    static double Read(double defaultValue, int64_t key);
    static bool Read(bool defaultValue, int64_t key);
    static std::string Read(std::string defaultValue, int64_t key);
    static host::Color32 Read(host::Color32 defaultValue, int64_t key);
};

}
