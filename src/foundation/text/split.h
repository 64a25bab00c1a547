#pragma once
#include <string_view>
#include <vector>

namespace velmorine {

// The pieces between any of the separators, empty ones too. They point into the text.
inline std::vector<std::string_view> Split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    for (;;) {
        const size_t end = text.find_first_of(separators);
        pieces.push_back(text.substr(0, end));
        if (end == text.npos) return pieces;
        text.remove_prefix(end + 1);
    }
}

}
