/*
 * Turns the command line into Options in one pass, where an option may take the argument after it
 * as its value. Mistakes don't stop the pass but leave a message in `error`, which the caller must
 * check before using the other fields.
 */
#include "app/options.h"

#include "shared_ui/links/uri_execute_control.h"

#include <algorithm>
#include <charconv>
#include <iterator>
#include <string_view>

namespace velmorine {

// The whole text must be a number: "5x", "0", an empty text and values too large for the type all
// fail.
static bool TryParsePositiveNumber(std::string_view text, auto& number) {
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end() && number > 0;
}

Options ReadOptions(std::span<char*> args) {
    Options options;
    for (size_t i = 0; i < args.size(); ++i) {
        const std::string_view arg = args[i], value = i + 1 < args.size() ? args[i + 1] : "";
        const auto readNumber = [&](auto& number) {
            if (!TryParsePositiveNumber(value, number))
                options.error = std::string(arg) + " must be a number above 0, not \"" + std::string(value) + "\"";
            // Skips the value even if it is invalid, so that it isn't read as an option too.
            ++i;
        };
        if (arg == "--help") {
            options.showsHelp = true;
        } else if (arg == "--headless") {
            options.isHeadless = true;
        } else if (arg == "--pictures" && !value.empty()) {
            options.screenshotFolder = value, ++i;
        } else if (arg == "--seconds" && !value.empty()) {
            readNumber(options.maxSeconds);
        } else if (arg == "--song" && !value.empty()) {
            readNumber(options.songCode);
        } else if (arg == "--from" && !value.empty()) {
            readNumber(options.songStartSeconds);
        } else if (arg == "--difficulty" && !value.empty()) {
            constexpr std::string_view names[] = {"easy", "normal", "hard"};
            const auto found = std::ranges::find(names, value);
            if (found == std::end(names)) options.error = "--difficulty must be easy, normal or hard";
            // An unknown name gives 3, one past the last index, but `error` is set then.
            options.difficulty = static_cast<int>(found - names), ++i;
        } else if (arg == "--auto") {
            // The value is optional: "--auto 20" gives 0.02 seconds, while "--auto --song 5" gives
            // 0 and leaves "--song" for the next round.
            float milliseconds = 0;
            if (TryParsePositiveNumber(value, milliseconds)) ++i;
            options.autoPlayError = milliseconds / 1000;
        } else if (arg == "--popup") {
            // A missing name is stored as an empty one, which still counts as set.
            options.popupName = value, ++i;
        } else if (arg == "--scene") {
            options.sceneName = value, ++i;
        } else if (arg.find("://") != arg.npos) {
            // Links such as "qv://store" need a prefix, because URLSchemeReceiver ignores them otherwise.
            const bool isGameLink = arg.starts_with("qv:");
            options.link = (isGameLink ? std::string(URLSchemeReceiver::launchPrefix) : "") + std::string(arg);
        } else if (options.error.empty()) {
            options.error = "unknown or incomplete option " + std::string(arg);
        }
    }
    return options;
}

}
