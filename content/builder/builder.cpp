#include "builder.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <nlohmann/json.hpp>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <stdexcept>
#include <thread>

namespace velmorine::content {

namespace fs = std::filesystem;

namespace {

// Several builds may run at once, each in its own build folder, but they share an assets folder. This lock makes them
// take turns. Other users can't read the file, because they could lock it too.
struct Turn {
    int file;
    explicit Turn(const fs::path& path) : file(open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600)) {
        if (file < 0 || flock(file, LOCK_EX) != 0) throw std::runtime_error("can't lock " + path.string());
    }
    ~Turn() { close(file); }
};

// Shows a progress line on terminals, which disappears at the end.
class Progress {
public:
    std::atomic<size_t> done = 0, all = 0;
    Progress() {
        if (isatty(STDOUT_FILENO)) line_ = std::jthread([this](const std::stop_token& end) { Show(end); });
    }

private:
    void Show(const std::stop_token& end) const {
        std::mutex mutex;
        std::unique_lock lock(mutex);
        std::condition_variable_any second;
        for (int i = 1; !second.wait_for(lock, end, std::chrono::seconds(1), [&] { return end.stop_requested(); }); i++)
            if (all > 0)
                std::printf("\r[%zu/%zu] Building songs, videos and images: %d s\x1b[K", done.load(), all.load(), i),
                    std::fflush(stdout);
        std::printf("\r\x1b[K"), std::fflush(stdout);
    }
    std::jthread line_;
};

std::string ReadFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("can't read " + path.string());
    return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const fs::path& path, const std::string& bytes) {  // readers see either the old file or the new one
    fs::create_directories(path.parent_path());
    const fs::path half = path.string() + ".half";
    std::ofstream file(half, std::ios::binary);
    file.write(bytes.data(), std::ssize(bytes));
    file.close();
    if (!file) {
        const std::string fault = "can't write " + half.string() + ": " + std::strerror(errno);  // the disk may be full
        std::error_code ignored;
        fs::remove(half, ignored);
        throw std::runtime_error(fault);
    }
    fs::rename(half, path);
}

struct Mark {
    uint64_t value = 0xcbf29ce484222325;
    void Add(const std::string& text) {
        for (unsigned char byte : text) value = (value ^ byte) * 0x100000001b3;
        value = (value ^ text.size()) * 0x100000001b3;
    }
};

// The state of the assets folder: a hash of each job's inputs, and its files with their sizes, which reveal files that
// were truncated by a power cut.
struct Made {
    std::string mark;
    std::map<std::string, uintmax_t> files;
};

class Records {
public:
    explicit Records(fs::path path) : path_(std::move(path)) {
        std::ifstream file(path_);
        for (std::string line; std::getline(file, line);) {
            std::istringstream words(line);
            std::string job, mark;
            words >> job >> mark;
            if (job == "times") {
                times = mark;
                continue;
            }
            Made& record = all[job] = {.mark = mark, .files = {}};
            for (auto [name, size] = std::pair(std::string(), uintmax_t()); words >> name >> size;)
                record.files[name] = size;
        }
    }
    void Save() const {
        std::string text = "times " + times + "\n";
        for (auto& [job, record] : all) {
            text += job + " " + record.mark;
            for (auto& [name, size] : record.files) text += fmt::format(" {} {}", name, size);
            text += "\n";
        }
        WriteFile(path_, text);
    }
    bool AreWhole() const {
        return std::ranges::all_of(all, [&](auto& made) { return IsWhole(made.second); });
    }
    bool IsWhole(const Made& record) const {
        std::error_code gone;
        return !record.files.empty() && std::ranges::all_of(record.files, [&](auto& file) {
            return fs::file_size(path_.parent_path() / file.first, gone) == file.second;
        });
    }
    std::map<std::string, Made> all;
    std::string times;  // hash of the file times at the last successful build

private:
    fs::path path_;
};

std::vector<std::string> FilesUnder(const fs::path& checkout, const std::string& place, const std::string& ending) {
    std::vector<std::string> found;
    if (fs::is_regular_file(checkout / place)) return {place};
    if (fs::is_directory(checkout / place))
        for (auto& entry : fs::recursive_directory_iterator(checkout / place))
            if (entry.is_regular_file() && entry.path().string().ends_with(ending))
                found.push_back(entry.path().lexically_relative(checkout));
    std::ranges::sort(found);
    return found;
}

// Hashes a step's source code. A builder older than its sources adds its own timestamp, so that its outdated output
// never counts as current.
Mark MarkCode(const fs::path& checkout, const Step& step) {
    Mark mark;
    const fs::path self = fs::read_symlink("/proc/self/exe");
    for (auto& place : step.code) {
        const auto files = FilesUnder(checkout, place, "");
        if (files.empty()) throw std::runtime_error("no source files in " + place);
        for (auto& file : files) {
            mark.Add(ReadFile(checkout / file));
            if (fs::last_write_time(checkout / file) > fs::last_write_time(self))
                mark.Add(std::to_string(fs::last_write_time(self).time_since_epoch().count()));
        }
    }
    return mark;
}

// Hashes the sizes and times of all files in the checkout and of the builder itself, and the year. If the hash hasn't
// changed since the last build, everything is up to date, and no file has to be read.
std::string MarkTimes(const fs::path& checkout) {
    uint64_t sum = uint64_t(thisYear);
    const auto add = [&](const fs::path& file) {
        Mark mark;
        std::error_code gone;  // temporary files may disappear at any moment
        mark.Add(file), mark.Add(std::to_string(fs::file_size(file, gone)));
        mark.Add(std::to_string(fs::last_write_time(file, gone).time_since_epoch().count()));
        sum += mark.value;  // regardless of their order
    };
    add(fs::read_symlink("/proc/self/exe"));
    fs::recursive_directory_iterator entries(checkout);
    for (auto& entry : entries)
        if (entry.is_regular_file()) add(entry);
        else if (entry.path() == checkout / "build" || entry.path().filename() == ".git")
            entries.disable_recursion_pending();
    return fmt::format("{:016x}", sum);
}

}

std::string Plan::Read(const std::string& file) const { return ReadFile(checkout / file); }

void Plan::ReadJson(const std::string& file, const std::function<void(const nlohmann::json&)>& use) const try {
    use(nlohmann::json::parse(Read(file)));
} catch (const nlohmann::json::exception& error) { throw std::runtime_error(file + ": " + error.what()); }

std::vector<std::string> Plan::Find(const std::string& folder, const std::string& ending) const {
    return FilesUnder(checkout, folder, ending);
}

std::vector<std::string> Build(const fs::path& checkout, const fs::path& assets) {
    fs::create_directories(assets);
    Turn turn(assets / ".turn");
    Records records(assets / ".made");
    const std::string times = MarkTimes(checkout);
    if (records.times == times && records.AreWhole()) return {};
    records.times.clear();
    std::vector<std::string> faults;

    struct Due {
        Job job;
        std::string name, mark;
    };
    std::set<std::string> names, broken;
    std::set<std::pair<std::string, std::string>> references;
    std::set<std::string> left;  // files that may be obsolete
    Progress progress;
    const auto run = [&](bool isLast) {
        std::vector<Due> due;
        for (auto& step : steps) try {
                if (step.isLast != isLast) continue;
                Plan plan(checkout, assets);
                const Mark code = MarkCode(checkout, step);
                step.plan(plan);
                references.insert(plan.references.begin(), plan.references.end());
                for (auto& fault : plan.faults) faults.push_back(step.name + ": " + fault), broken.insert(step.name);
                for (auto& job : plan.jobs) {
                    Mark mark = code;
                    mark.Add(job.settings);
                    for (auto& input : job.inputs) mark.Add(input), mark.Add(ReadFile(checkout / input));
                    Due task{.job = std::move(job), .name = {}, .mark = fmt::format("{:016x}", mark.value)};
                    task.name = step.name + "/" + task.job.name;
                    names.insert(task.name);
                    const auto made = records.all.find(task.name);
                    if (made == records.all.end() || made->second.mark != task.mark || !records.IsWhole(made->second))
                        due.push_back(std::move(task));
                }
            } catch (const std::exception& error) {
                faults.push_back(step.name + ": " + error.what());
                broken.insert(step.name);
            }

        progress.all += due.size();
        std::mutex mutex;
        std::atomic<size_t> next = 0;
        const auto work = [&] {
            for (size_t i; (i = next++) < due.size();) try {
                    auto& [job, name, mark] = due[i];
                    const auto files = job.make();
                    std::lock_guard lock(mutex);
                    Made record{.mark = mark, .files = {}};
                    for (auto& file : files)
                        WriteFile(assets / file.path, file.bytes), record.files[file.path] = file.bytes.size();
                    std::swap(record, records.all[name]);  // only after all files were written: the disk may be full
                    for (auto& file : record.files) left.insert(file.first);
                    records.Save();
                    progress.done++;
                } catch (const std::exception& error) {
                    std::lock_guard lock(mutex);
                    faults.push_back(due[i].name + ": " + error.what());
                }
        };
        std::vector<std::jthread> workers;
        const size_t most = std::max(1u, std::thread::hardware_concurrency());
        for (size_t i = 1; i < std::min(due.size(), most); i++) workers.emplace_back(work);
        work();
    };
    run(false), run(true);

    // Deletes obsolete files. The files of steps that failed stay, and so do those of steps that this builder doesn't
    // have.
    std::erase_if(records.all, [&](auto& entry) {
        auto& [name, record] = entry;
        const std::string step = name.substr(0, name.find('/'));
        if (names.contains(name) || broken.contains(step) || !std::ranges::count(steps, step, &Step::name))
            return false;
        for (auto& file : record.files) left.insert(file.first);
        return true;
    });
    for (auto& [name, record] : records.all)
        for (auto& file : record.files) left.erase(file.first);
    for (auto& file : left) fs::remove(assets / file);

    for (auto& [path, who] : references)
        if (!fs::exists(assets / path)) faults.push_back(fmt::format("{} is missing, but used in {}", path, who));
    if (faults.empty()) records.times = times;
    try {
        records.Save();
    } catch (const std::exception& error) { faults.push_back(error.what()); }
    return faults;
}

}
