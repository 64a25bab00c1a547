/*
 * Builds the lists of places from which a file can be loaded, and decides by the version whether a
 * file comes from the game itself or from a server.
 */
#include "engine_ext/remote/location.h"

#include "engine_ext/built_in_path.h"
#include "foundation/text/uri.h"

#include <charconv>

namespace velmorine::WWWFile {

// Everything after the prefix must be a number up to BuiltInVersion: "b=1" passes, "b=2" is too
// high, "b=1x" leaves a character unparsed, and "b=" has no number.
bool Location::IsBuiltIn(const Version& version) {
    if (!version || !version->starts_with(BuiltInVersionPrefix)) return false;
    const char *digits = version->data() + BuiltInVersionPrefix.size(), *end = version->data() + version->size();
    int versionNumber;
    const auto [parsedEnd, error] = std::from_chars(digits, end, versionNumber);
    return error == std::errc() && parsedEnd == end && versionNumber <= BuiltInVersion;
}

std::vector<Location> Location::CreateSimple(const std::vector<std::string>& urls) {
    std::vector<Location> locations;
    // Only the last URL is used without checking its ".ver" file, so it serves as the fallback.
    for (auto& url : urls) locations.push_back({.url = url, .isLastVersion = &url == &urls.back()});
    return locations;
}

std::vector<Location> Location::CreateBuiltIn(const std::string& builtIn) { return {{.url = builtIn, .noSave = true}}; }

std::vector<Location> Location::CreateNet(const std::string& url, bool noSave, ValidChecker checker) {
    if (!checker) checker = NetDefaultValidChecker;
    return {{.url = CheckUri::ToURI(url), .noSave = noSave, .validChecker = std::move(checker)}};
}

std::vector<Location> Location::CreateAuto(const std::string& filePath, const std::string& url,
                                           const Version& version) {
    if (IsBuiltIn(version)) return CreateBuiltIn(EngineExtension::ToBuiltInUrl(filePath));
    return CreateNet(url, !version);
}

}
