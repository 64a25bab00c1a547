#pragma once
#include <algorithm>
#include <iterator>
#include <string_view>

namespace velmorine {

// An enumeration that layouts set by name, as in buttonType="Pink". `names` lists the names in the order of the values.
template <class Enum, const auto& names> struct Choice {
    Enum value{};
    Choice(Enum value = {}) : value(value) {}
    operator Enum() const { return value; }
    bool Parse(std::string_view text) {
        const auto found = std::ranges::find(names, text);
        return found != std::end(names) && (value = Enum(found - std::begin(names)), true);
    }
    static void VisitFields(auto&) {}
};

}
