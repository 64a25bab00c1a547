#pragma once
#include <nlohmann/json_fwd.hpp>

#include <chrono>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace velmorine::content {

// Generated calendars extend a few years beyond the current year. Not const, so that tests can change it.
inline int currentYear =
    int(std::chrono::year_month_day(std::chrono::floor<std::chrono::days>(std::chrono::system_clock::now())).year());

struct File {
    std::string path;  // relative to the assets folder
    std::string bytes;
};

// Creates files as part of a build step. Runs again when its inputs, its settings or the step's source code change, or
// when output files are missing or have the wrong size.
struct Job {
    std::string name;
    std::vector<std::string> inputs;  // absolute paths, or paths relative to the checkout
    std::string settings;             // anything else that affects the output
    // Throws on errors. Jobs run in parallel, so those that need a lot of memory must hold a MemoryReservation.
    std::function<std::vector<File>()> createFiles;
};

// Gives a build step access to the source files and collects its jobs and errors.
class BuildContext {
public:
    explicit BuildContext(std::filesystem::path checkout, std::filesystem::path assets = {})
        : checkout(std::move(checkout)), assets(std::move(assets)) {}

    std::filesystem::path checkout, assets;
    std::vector<Job> jobs;
    std::vector<std::pair<std::string, std::string>>
        requiredFiles;                // {path that must exist in the assets folder, source that refers to it}
    std::vector<std::string> errors;  // the build fails if there are any

    std::string Read(const std::string& path) const;  // throws if the file can't be read
    // Parses a JSON file and passes it to `handleJson`. JSON errors are rethrown with the file name.
    void ReadJson(const std::string& path, const std::function<void(const nlohmann::json&)>& handleJson) const;
    // Lists the files in a folder and its subfolders, in alphabetical order. `extension` is a filter such as ".json".
    std::vector<std::string> FindFiles(const std::string& folder, const std::string& extension = "") const;
};

struct Step {
    std::string name;
    std::vector<std::string> sourcePaths;  // files and folders with the step's source code
    void (*planJobs)(BuildContext&);
    bool runsLast = false;  // planned once the other steps have finished, so that it can read their output
};

extern const std::vector<Step> steps;

// Updates the assets folder. Returns error messages, or an empty list on success.
std::vector<std::string> Build(const std::filesystem::path& checkout, const std::filesystem::path& assets);

}
