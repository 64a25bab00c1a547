#pragma once
#include "foundation/preferences.h"
#include "foundation/text/parse_integer.h"

#include <type_traits>

namespace velmorine {

// A value in `Preferences`, with its key and default value.
template <class T> struct Setting {
    static constexpr bool isText = std::is_same_v<T, std::string>, isLong = std::is_integral_v<T> && sizeof(T) == 8;
    const char* key;
    std::conditional_t<isText, const char*, T> defaultValue{};

    T Get() const {
        if constexpr (isText) return Preferences::GetText(key, defaultValue ? defaultValue : "");
        else if constexpr (isLong) return ParseInteger<T>(Preferences::GetText(key)).value_or(defaultValue);
        else if constexpr (std::is_floating_point_v<T>) return Preferences::GetFloat(key, defaultValue);
        else return static_cast<T>(Preferences::GetInt(key, static_cast<int>(defaultValue)));
    }
    operator T() const { return Get(); }
    void operator=(const T& value) const {
        if constexpr (isText) Preferences::SetText(key, value);
        else if constexpr (isLong) Preferences::SetText(key, std::to_string(value));
        else if constexpr (std::is_floating_point_v<T>) Preferences::SetFloat(key, value);
        else Preferences::SetInt(key, static_cast<int>(value));
    }
};

}
