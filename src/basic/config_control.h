#pragma once
#include "basic/game_config.h"
#include "host/draw/geometry.h"

#include <string>
#include <type_traits>

namespace velmorine {

// Reads the configuration that the content team uses to tune the game. If a value is missing or has the wrong type, or
// the table isn't open yet, the default is returned.
class ConfigControl {
    template <class T> using Kept = std::conditional_t<std::is_convertible_v<T, std::string>, std::string, T>;

public:
    // T can be int, int64_t, int16_t, float, double, bool, std::string or host::Color32. The key is a GameConfig or a
    // number.
    template <class T, class Key> static Kept<T> GetSafe(T defaultValue, Key key) {
        return Read(Kept<T>(std::move(defaultValue)), static_cast<int64_t>(key));
    }

private:
    static int Read(int otherwise, int64_t key);
    static int64_t Read(int64_t otherwise, int64_t key);
    static int16_t Read(int16_t otherwise, int64_t key);
    static float Read(float otherwise, int64_t key);
    static double Read(double otherwise, int64_t key);
    static bool Read(bool otherwise, int64_t key);
    static std::string Read(std::string otherwise, int64_t key);
    static host::Color32 Read(host::Color32 otherwise, int64_t key);
};

}
