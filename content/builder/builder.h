#pragma once
#include <nlohmann/json_fwd.hpp>

#include <chrono>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace velmorine::content {

// Calendars go on from it, so what is built in another year may turn out otherwise.
inline int thisYear =
    int(std::chrono::year_month_day(std::chrono::floor<std::chrono::days>(std::chrono::system_clock::now())).year());

struct File {
    std::string path;  // under build/assets
    std::string bytes;
};

// Something to make, with all that decides how it turns out. It is made again when one of these has changed.
struct Job {
    std::string name;
    std::vector<std::string> inputs;          // files of the checkout, or whole paths
    std::string settings;                     // whatever else it depends on
    std::function<std::vector<File>()> make;  // runs beside others, so a large one takes Memory; throws what went wrong
};

// What a step may ask of the builder, and tell it.
class Plan {
public:
    explicit Plan(std::filesystem::path checkout, std::filesystem::path assets = {})
        : checkout(std::move(checkout)), assets(std::move(assets)) {}

    std::filesystem::path checkout, assets;
    std::vector<Job> jobs;
    std::vector<std::pair<std::string, std::string>> references;  // {path under build/assets, who names it}
    std::vector<std::string> faults;                              // each one fails the build

    std::string Read(const std::string& file) const;  // a file of the checkout; throws if it is not there
    // The same as JSON, for `use`. What is wrong with it is thrown with the file's name.
    void ReadJson(const std::string& file, const std::function<void(const nlohmann::json&)>& use) const;
    // The files of a folder and of those in it, sorted; `ending` such as ".json" picks.
    std::vector<std::string> Find(const std::string& folder, const std::string& ending = "") const;
};

struct Step {
    std::string name;
    std::vector<std::string> code;  // files and folders of the checkout that the step is written in
    void (*plan)(Plan&);
    bool isLast = false;  // planned when all other steps are done: it may read what they have made
};

extern const std::vector<Step> steps;

// Brings `assets` up to date and returns what is wrong, a line for each fault.
std::vector<std::string> Build(const std::filesystem::path& checkout, const std::filesystem::path& assets);

}
