#pragma once
#include <nlohmann/json_fwd.hpp>

#include <chrono>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace velmorine::content {

// The current year. Generated calendars extend a few years beyond it.
inline int currentYear =
    int(std::chrono::year_month_day(std::chrono::floor<std::chrono::days>(std::chrono::system_clock::now())).year());

struct File {
    std::string path;  // relative to build/assets
    std::string bytes;
};

// A task of a build step that creates files. It runs again when its inputs, its settings or the step's source code
// change.
struct Job {
    std::string name;
    std::vector<std::string> inputs;  // paths relative to the checkout, or absolute ones
    std::string settings;             // anything else that affects the output
    // Runs in parallel with other jobs, so large ones must make a MemoryReservation. Throws on errors.
    std::function<std::vector<File>()> createFiles;
};

// Gives a build step access to the source files, and collects the jobs and errors that it reports.
class BuildContext {
public:
    explicit BuildContext(std::filesystem::path checkout, std::filesystem::path assets = {})
        : checkout(std::move(checkout)), assets(std::move(assets)) {}

    std::filesystem::path checkout, assets;
    std::vector<Job> jobs;
    std::vector<std::pair<std::string, std::string>>
        requiredFiles;                // {required file in build/assets, where it is used}
    std::vector<std::string> errors;  // error messages; any of them fails the build

    std::string Read(const std::string& path) const;  // throws if the file is missing
    // Parses a JSON file and passes it to `handleJson`. JSON errors are rethrown with the file name.
    void ReadJson(const std::string& path, const std::function<void(const nlohmann::json&)>& handleJson) const;
    // Returns the files in a folder and its subfolders, sorted. `extension` is a filter such as ".json".
    std::vector<std::string> FindFiles(const std::string& folder, const std::string& extension = "") const;
};

struct Step {
    std::string name;
    std::vector<std::string> sourcePaths;  // files and folders with the step's source code
    void (*planJobs)(BuildContext&);
    bool runsLast = false;  // planned after all other steps, whose output it can read
};

extern const std::vector<Step> steps;

// Updates the assets folder. Returns error messages, or an empty list on success.
std::vector<std::string> Build(const std::filesystem::path& checkout, const std::filesystem::path& assets);

}
