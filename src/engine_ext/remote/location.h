#pragma once
#include "host/web/web_request.h"

// The download cache: fetches files, keeps them on the device beside their version, and in memory while they are used.
namespace velmorine::WWWFile {

using Version = std::optional<std::string>;  // a file without one is fetched anew each time, and not kept

// One place that a file may be fetched from.
struct Location {
    using ValidChecker = std::function<bool(const host::WebRequest& answer)>;
    static constexpr int BuiltInVersion = 1;
    static constexpr std::string_view BuiltInVersionPrefix = "b=";
    static inline ValidChecker NetDefaultValidChecker;  // for addresses that have no own; none takes every answer

    std::string url;
    bool isLastVersion = true;  // else its ".ver" file is asked first
    bool noSave = false;
    ValidChecker validChecker;

    static bool IsBuiltIn(const Version& version);  // "b=1": it ships with the game
    static std::vector<Location> CreateSimple(const std::vector<std::string>& urls);
    static std::vector<Location> CreateBuiltIn(const std::string& builtIn);
    static std::vector<Location> CreateNet(const std::string& url, bool noSave = false, ValidChecker checker = {});
    static std::vector<Location> CreateAuto(const std::string& filePath, const std::string& url,
                                            const Version& version);
};

}
