#include "app/options.h"

#include "shared_ui/links/uri_execute_control.h"

#include <algorithm>
#include <charconv>
#include <iterator>
#include <string_view>

namespace velmorine {

static bool ReadNumber(std::string_view text, auto& number) {
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end() && number > 0;
}

Options ReadOptions(std::span<char*> words) {
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i], value = i + 1 < words.size() ? words[i + 1] : "";
        const auto readNumber = [&](auto& number) {
            if (!ReadNumber(value, number))
                options.fault = std::string(word) + " must be a number above 0, not \"" + std::string(value) + "\"";
            ++i;
        };
        if (word == "--help") {
            options.help = true;
        } else if (word == "--headless") {
            options.headless = true;
        } else if (word == "--pictures" && !value.empty()) {
            options.pictures = value, ++i;
        } else if (word == "--seconds" && !value.empty()) {
            readNumber(options.seconds);
        } else if (word == "--song" && !value.empty()) {
            readNumber(options.song);
        } else if (word == "--from" && !value.empty()) {
            readNumber(options.from);
        } else if (word == "--difficulty" && !value.empty()) {
            constexpr std::string_view names[] = {"easy", "normal", "hard"};
            const auto found = std::ranges::find(names, value);
            if (found == std::end(names)) options.fault = "--difficulty must be easy, normal or hard";
            options.difficulty = static_cast<int>(found - names), ++i;
        } else if (word == "--auto") {
            float milliseconds = 0;
            if (ReadNumber(value, milliseconds)) ++i;
            options.autoPlay = milliseconds / 1000;
        } else if (word == "--popup") {
            options.popup = value, ++i;
        } else if (word == "--scene") {
            options.scene = value, ++i;
        } else if (word.find("://") != word.npos) {
            const bool isOurOwn = word.starts_with("qv:");  // without the prefix that web pages add
            options.link = (isOurOwn ? std::string(URLSchemeReceiver::announcement) : "") + std::string(word);
        } else if (options.fault.empty()) {
            options.fault = "unknown or incomplete option " + std::string(word);
        }
    }
    return options;
}

}
