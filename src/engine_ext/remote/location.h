#pragma once
#include "host/web/web_request.h"

namespace velmorine::WWWFile {

// Version of a file; files without a version are downloaded each time and not stored.
using Version = std::optional<std::string>;

// One of the places from which a file can be downloaded.
struct Location {
    using ValidChecker = std::function<bool(const host::WebRequest& response)>;
    static constexpr int BuiltInVersion = 1;
    static constexpr std::string_view BuiltInVersionPrefix = "b=";
    static inline ValidChecker NetDefaultValidChecker;  // checks responses for locations that have no `validChecker`

    std::string url;
    bool isLastVersion = true;  // if false, checks the version in the ".ver" file first
    bool noSave = false;
    ValidChecker validChecker;

    // Whether the file ships with the game, which the version "b=1" indicates.
    static bool IsBuiltIn(const Version& version);
    static std::vector<Location> CreateSimple(const std::vector<std::string>& urls);
    static std::vector<Location> CreateBuiltIn(const std::string& builtIn);
    static std::vector<Location> CreateNet(const std::string& url, bool noSave = false, ValidChecker checker = {});
    static std::vector<Location> CreateAuto(const std::string& filePath, const std::string& url,
                                            const Version& version);
};

}
