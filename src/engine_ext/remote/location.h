#pragma once
#include "host/web/web_request.h"

namespace velmorine::WWWFile {

// Version of a file. If it is std::nullopt, any version on the device is used, and files of a DownloadPath aren't
// stored after downloading.
using Version = std::optional<std::string>;

// One of the places from which a file can be loaded: an address on a server, or a file that ships with the game.
struct Location {
    using ValidChecker = std::function<bool(const host::WebRequest& response)>;
    static constexpr int BuiltInVersion = 1;
    static constexpr std::string_view BuiltInVersionPrefix = "b=";
    static inline ValidChecker NetDefaultValidChecker;  // checks responses if CreateNet() gets no `checker`

    std::string url;
    // If false, and a version is requested, this location is only used if its ".ver" file contains that version.
    bool isLastVersion = true;
    bool noSave = false;
    ValidChecker validChecker;

    // Whether the file ships with the game, which a version such as "b=1" indicates.
    static bool IsBuiltIn(const Version& version);
    static std::vector<Location> CreateSimple(const std::vector<std::string>& urls);
    static std::vector<Location> CreateBuiltIn(const std::string& builtIn);
    static std::vector<Location> CreateNet(const std::string& url, bool noSave = false, ValidChecker checker = {});
    static std::vector<Location> CreateAuto(const std::string& filePath, const std::string& url,
                                            const Version& version);
};

}
