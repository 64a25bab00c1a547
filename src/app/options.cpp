#include "app/options.h"

#include <charconv>
#include <string_view>

namespace velmorine {

Options ReadOptions(std::span<char*> words) {
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i], value = i + 1 < words.size() ? words[i + 1] : "";
        if (word == "--help") {
            options.help = true;
        } else if (word == "--headless") {
            options.headless = true;
        } else if (word == "--pictures" && !value.empty()) {
            options.pictures = value, ++i;
        } else if (word == "--seconds" && !value.empty()) {
            const auto [end, error] = std::from_chars(value.begin(), value.end(), options.seconds);
            if (error != std::errc() || end != value.end() || !(options.seconds > 0))
                options.fault = "--seconds takes a number above 0, not \"" + std::string(value) + "\"";
            ++i;
        } else if (options.fault.empty()) {
            options.fault = "unknown or incomplete option " + std::string(word);
        }
    }
    return options;
}

}
