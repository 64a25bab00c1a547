#pragma once
#include "host/web/web_request.h"

namespace velmorine::WWWFile {

// The version of a file. If it is std::nullopt, any version on the device will do, and a file downloaded through a
// DownloadPath isn't saved.
using Version = std::optional<std::string>;

// A place from which a file can be loaded: a URL on a server, or a file that ships with the game.
struct Location {
    using ValidChecker = std::function<bool(const host::WebRequest& response)>;
    static constexpr int BuiltInVersion = 1;
    static constexpr std::string_view BuiltInVersionPrefix = "b=";
    static inline ValidChecker NetDefaultValidChecker;  // used by CreateNet() if no `checker` is given

    std::string url;
    // If false and a version is requested, this location is only used if its ".ver" file contains that version.
    bool isLastVersion = true;
    bool noSave = false;
    ValidChecker validChecker;

    // Whether a file with this version, such as "b=1", ships with the game.
    static bool IsBuiltIn(const Version& version);
    static std::vector<Location> CreateSimple(const std::vector<std::string>& urls);
    static std::vector<Location> CreateBuiltIn(const std::string& builtIn);
    static std::vector<Location> CreateNet(const std::string& url, bool noSave = false, ValidChecker checker = {});
    static std::vector<Location> CreateAuto(const std::string& filePath, const std::string& url,
                                            const Version& version);
};

}
