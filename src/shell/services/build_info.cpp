/*
 * Derives the build's date and serial number from the time when the running program's file was
 * last modified.
 */
#include "shell/services/build_info.h"

#include <sys/stat.h>

#include <ctime>

namespace velmorine {

static std::time_t BuildTime() {
    struct stat programFile{};
    stat("/proc/self/exe", &programFile);
    return programFile.st_mtime;
}

std::string BuildInfo::Date() {
    const std::time_t buildTime = BuildTime();
    std::tm utc{};
    char text[32] = "";
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", gmtime_r(&buildTime, &utc));
    return text;
}

int BuildInfo::Serial() {
    constexpr std::time_t epoch = 1'704'067'200;  // 1 January 2024, 00:00 UTC
    // Whole minutes: a file modified on 2 January 2024 at 00:00 UTC gives 86400 / 60 = 1440.
    return int((BuildTime() - epoch) / 60);
}

}
