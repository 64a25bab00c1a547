/*
 * Identifies the build and the server type it uses, and decides whether the game is too old to
 * connect. The tester's choices go through Preferences, so they outlast the program. ServerCode()
 * gets its type from the build's configuration, or from SelectServerType() if the build lets
 * testers choose, and VersionStringDevelopment() appends that code.
 */
#include "basic/version_control.h"

#include "basic/klq_config.h"
#include "foundation/json.h"
#include "foundation/preferences.h"
#include "foundation/text/parse_integer.h"
#include "foundation/text/split.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <array>

namespace velmorine {
namespace {

using Version = std::array<int, 3>;

// Components after the third are ignored, even if they aren't numbers: "1.2" gives {1, 2, 0} and
// "1.2.3.x" gives {1, 2, 3}, but "1.x" gives std::nullopt.
std::optional<Version> ParseVersion(std::string_view text) {  // missing components default to 0
    Version version{};
    const auto parts = Split(text, ".");
    for (size_t i = 0; i < std::min(parts.size(), version.size()); ++i) {
        const auto number = ParseInteger(parts[i]);
        if (!number) return std::nullopt;
        version[i] = *number;
    }
    return version;
}

}

std::string BuildConfig::ToString() const {
    BuildConfig copy = *this;
    return WriteJson(ValueOf(copy)).dump(2);
}

ServerType VersionControl::SelectServerType() {
    static auto selectedType = velmorine::ServerType::Unknown;
    // Once a type is known, it is kept for the rest of the run. While it is Unknown, each call
    // reads the preference again, so a first choice takes effect without a restart.
    if (selectedType == velmorine::ServerType::Unknown)
        selectedType = static_cast<velmorine::ServerType>(Preferences::GetInt("SelectServerType", -1));
    return selectedType;
}
void VersionControl::SetSelectedServerType(velmorine::ServerType type) {
    Preferences::SetInt("SelectServerType", static_cast<int>(type));
    Preferences::Save();
}

std::string VersionControl::BypassServerAddress() { return Preferences::GetText("BypassServerAddress"); }
void VersionControl::SetBypassServerAddress(const std::string& address) {
    Preferences::SetText("BypassServerAddress", address);
    Preferences::Save();
}

const char* VersionControl::ServerCode() {
    static constexpr const char* codes[] = {"dev", "dev-experiment", "qa", "qaBeta", "prev", "live"};
    // The order of `codes` must match the enum. Unknown is -1, which becomes a huge size_t and so
    // fails the range check below.
    const auto type = static_cast<size_t>(ServerType());
    return type < std::size(codes) ? codes[type] : "unknown";
}

ServerType VersionControl::GetServerType(std::string_view serverCode) {
    static constexpr std::string_view codes[] = {"dev", "dev-experiment", "qa", "qaBeta", "review", "live"};
    // The index is cast to the enum, so this order matters too. The comparison is case-sensitive.
    for (size_t type = 0; type < std::size(codes); ++type)
        if (codes[type] == serverCode) return static_cast<velmorine::ServerType>(type);
    return velmorine::ServerType::Unknown;
}

std::string VersionControl::VersionString() { return KLQConfig::Version; }
std::string VersionControl::VersionStringDevelopment(std::string_view buildDate, int buildSerial) {
    return fmt::format("{}-{}({})-.{}", buildDate, KLQConfig::Version, buildSerial, ServerCode());
}
int VersionControl::VersionClientAsset() { return Preferences::GetInt("assetVersion"); }

bool VersionControl::SetCutlineVersion(std::string_view, std::string_view aosVersion) {
    const auto minimumVersion = ParseVersion(aosVersion);
    // Arrays compare from the first component on, as numbers, so 1.9.5 is less than 1.10.0. Equal
    // versions aren't less. KLQConfig::Version must be parseable, because the result is
    // dereferenced without a check.
    if (minimumVersion) IsLessVersion = *ParseVersion(KLQConfig::Version) < *minimumVersion;
    return minimumVersion.has_value();
}

}
