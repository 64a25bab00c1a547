#pragma once
#include <algorithm>
#include <iterator>
#include <string_view>

namespace velmorine {

// An enumeration that layouts set by name, as in buttonType="Pink". `names` lists the names in the order of the values.
template <class E, const auto& names> struct Choice {
    E value{};
    Choice(E value = {}) : value(value) {}
    operator E() const { return value; }
    bool Parse(std::string_view text) {
        const auto found = std::ranges::find(names, text);
        return found != std::end(names) && (value = E(found - std::begin(names)), true);
    }
    static void VisitFields(auto&) {}
};

}
