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

// Lets only one build at a time write to the assets folder. Only the current user can open the lock file, so other
// users can't block the build.
struct FolderLock {
    int descriptor;
    explicit FolderLock(const fs::path& path) : descriptor(open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600)) {
        if (descriptor < 0 || flock(descriptor, LOCK_EX) != 0) throw std::runtime_error("can't lock " + path.string());
    }
    ~FolderLock() { close(descriptor); }
};

// Shows a progress line if the output is a terminal, and clears it at the end.
class Progress {
public:
    std::atomic<size_t> finishedJobCount = 0, totalJobCount = 0;
    Progress() {
        if (isatty(STDOUT_FILENO))
            displayThread_ = std::jthread([this](const std::stop_token& stopToken) { ShowProgress(stopToken); });
    }

private:
    void ShowProgress(const std::stop_token& stopToken) const {
        std::mutex mutex;
        std::unique_lock lock(mutex);
        std::condition_variable_any stopSignal;
        for (int seconds = 1;
             !stopSignal.wait_for(lock, stopToken, std::chrono::seconds(1), [&] { return stopToken.stop_requested(); });
             seconds++)
            if (totalJobCount > 0)
                std::printf("\r[%zu/%zu] Building songs, videos and images: %d s\x1b[K", finishedJobCount.load(),
                            totalJobCount.load(), seconds),
                    std::fflush(stdout);
        std::printf("\r\x1b[K"), std::fflush(stdout);
    }
    std::jthread displayThread_;
};

std::string ReadFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("can't read " + path.string());
    return {std::istreambuf_iterator<char>(file), {}};
}

// Replaces the file atomically: readers see either the old content or the new.
void WriteFile(const fs::path& path, const std::string& bytes) {
    fs::create_directories(path.parent_path());
    const fs::path temporaryPath = path.string() + ".half";
    std::ofstream file(temporaryPath, std::ios::binary);
    file.write(bytes.data(), std::ssize(bytes));
    file.close();
    if (!file) {
        const std::string error = "can't write " + temporaryPath.string() + ": " + std::strerror(errno);
        std::error_code ignoredError;
        fs::remove(temporaryPath, ignoredError);
        throw std::runtime_error(error);
    }
    fs::rename(temporaryPath, path);
}

struct Hash {
    uint64_t value = 0xcbf29ce484222325;
    void Add(const std::string& text) {
        for (unsigned char byte : text) value = (value ^ byte) * 0x100000001b3;
        value = (value ^ text.size()) * 0x100000001b3;
    }
};

// The input hash of a job's last successful run, and the sizes of its output files. A different size reveals a corrupt
// file, for example after a power cut.
struct JobRecord {
    std::string hash;
    std::map<std::string, uintmax_t> fileSizes;
};

// Records of completed jobs, stored in a file between builds.
class BuildState {
public:
    explicit BuildState(fs::path path) : path_(std::move(path)) {
        std::ifstream file(path_);
        for (std::string line; std::getline(file, line);) {
            std::istringstream fields(line);
            std::string jobName, hash;
            fields >> jobName >> hash;
            if (jobName == "times") {
                metadataHash = hash;
                continue;
            }
            JobRecord& record = records[jobName] = {.hash = hash, .fileSizes = {}};
            for (auto [filePath, size] = std::pair(std::string(), uintmax_t()); fields >> filePath >> size;)
                record.fileSizes[filePath] = size;
        }
    }
    void Save() const {
        std::string text = "times " + metadataHash + "\n";
        for (auto& [jobName, record] : records) {
            text += jobName + " " + record.hash;
            for (auto& [filePath, size] : record.fileSizes) text += fmt::format(" {} {}", filePath, size);
            text += "\n";
        }
        WriteFile(path_, text);
    }
    bool HasAllOutput() const {
        return std::ranges::all_of(records, [&](auto& job) { return HasCompleteOutput(job.second); });
    }
    bool HasCompleteOutput(const JobRecord& record) const {
        std::error_code ignoredError;
        return !record.fileSizes.empty() && std::ranges::all_of(record.fileSizes, [&](auto& file) {
            return fs::file_size(path_.parent_path() / file.first, ignoredError) == file.second;
        });
    }
    std::map<std::string, JobRecord> records;
    std::string metadataHash;  // result of HashFileMetadata() for the last build; empty if that build failed

private:
    fs::path path_;
};

std::vector<std::string> ListFiles(const fs::path& checkout, const std::string& path, const std::string& extension) {
    std::vector<std::string> filePaths;
    if (fs::is_regular_file(checkout / path)) return {path};
    if (fs::is_directory(checkout / path))
        for (auto& entry : fs::recursive_directory_iterator(checkout / path))
            if (entry.is_regular_file() && entry.path().string().ends_with(extension))
                filePaths.push_back(entry.path().lexically_relative(checkout));
    std::ranges::sort(filePaths);
    return filePaths;
}

// Hashes a step's source code. A builder that is older than this code adds its own timestamp, so that its outdated
// output doesn't count as current once the builder is recompiled.
Hash HashSources(const fs::path& checkout, const Step& step) {
    Hash hash;
    const fs::path builderPath = fs::read_symlink("/proc/self/exe");
    for (auto& path : step.sourcePaths) {
        const auto filePaths = ListFiles(checkout, path, "");
        if (filePaths.empty()) throw std::runtime_error("no source files in " + path);
        for (auto& filePath : filePaths) {
            hash.Add(ReadFile(checkout / filePath));
            if (fs::last_write_time(checkout / filePath) > fs::last_write_time(builderPath))
                hash.Add(std::to_string(fs::last_write_time(builderPath).time_since_epoch().count()));
        }
    }
    return hash;
}

// Hashes the current year, and the path, size and modification time of the builder and of each file in the checkout,
// except in `build` and `.git`. If neither this hash nor the sizes of the output files have changed since a successful
// build, there is nothing to do.
std::string HashFileMetadata(const fs::path& checkout) {
    uint64_t hashSum = uint64_t(currentYear);
    const auto addFile = [&](const fs::path& path) {
        Hash fileHash;
        std::error_code ignoredError;  // temporary files may disappear at any moment
        fileHash.Add(path), fileHash.Add(std::to_string(fs::file_size(path, ignoredError)));
        fileHash.Add(std::to_string(fs::last_write_time(path, ignoredError).time_since_epoch().count()));
        hashSum += fileHash.value;  // a sum, so that the order of the files doesn't matter
    };
    addFile(fs::read_symlink("/proc/self/exe"));
    fs::recursive_directory_iterator entries(checkout);
    for (auto& entry : entries)
        if (entry.is_regular_file()) addFile(entry);
        else if (entry.path() == checkout / "build" || entry.path().filename() == ".git")
            entries.disable_recursion_pending();
    return fmt::format("{:016x}", hashSum);
}

}

std::string BuildContext::Read(const std::string& path) const { return ReadFile(checkout / path); }

void BuildContext::ReadJson(const std::string& path, const std::function<void(const nlohmann::json&)>& handleJson) const
    try {
    handleJson(nlohmann::json::parse(Read(path)));
} catch (const nlohmann::json::exception& error) { throw std::runtime_error(path + ": " + error.what()); }

std::vector<std::string> BuildContext::FindFiles(const std::string& folder, const std::string& extension) const {
    return ListFiles(checkout, folder, extension);
}

std::vector<std::string> Build(const fs::path& checkout, const fs::path& assets) {
    fs::create_directories(assets);
    FolderLock lock(assets / ".turn");
    BuildState buildState(assets / ".made");
    const std::string metadataHash = HashFileMetadata(checkout);
    if (buildState.metadataHash == metadataHash && buildState.HasAllOutput()) return {};
    buildState.metadataHash.clear();
    std::vector<std::string> errors;

    struct PendingJob {
        Job job;
        std::string name, hash;
    };
    std::set<std::string> plannedJobs, failedSteps;
    std::set<std::pair<std::string, std::string>> requiredFiles;
    std::set<std::string> obsoleteFiles;  // files to delete at the end, unless a job still creates them
    Progress progress;
    const auto runSteps = [&](bool runsLast) {
        std::vector<PendingJob> pendingJobs;
        for (auto& step : steps) try {
                if (step.runsLast != runsLast) continue;
                BuildContext context(checkout, assets);
                const Hash sourceHash = HashSources(checkout, step);
                step.planJobs(context);
                requiredFiles.insert(context.requiredFiles.begin(), context.requiredFiles.end());
                for (auto& error : context.errors)
                    errors.push_back(step.name + ": " + error), failedSteps.insert(step.name);
                for (auto& job : context.jobs) {
                    Hash hash = sourceHash;
                    hash.Add(job.settings);
                    for (auto& input : job.inputs) hash.Add(input), hash.Add(ReadFile(checkout / input));
                    PendingJob pendingJob{
                        .job = std::move(job), .name = {}, .hash = fmt::format("{:016x}", hash.value)};
                    pendingJob.name = step.name + "/" + pendingJob.job.name;
                    plannedJobs.insert(pendingJob.name);
                    const auto previousRecord = buildState.records.find(pendingJob.name);
                    if (previousRecord == buildState.records.end() || previousRecord->second.hash != pendingJob.hash ||
                        !buildState.HasCompleteOutput(previousRecord->second))
                        pendingJobs.push_back(std::move(pendingJob));
                }
            } catch (const std::exception& error) {
                errors.push_back(step.name + ": " + error.what());
                failedSteps.insert(step.name);
            }

        progress.totalJobCount += pendingJobs.size();
        std::mutex mutex;
        std::atomic<size_t> nextJob = 0;
        const auto runJobs = [&] {
            for (size_t i; (i = nextJob++) < pendingJobs.size();) try {
                    auto& [job, name, hash] = pendingJobs[i];
                    const auto files = job.createFiles();
                    std::lock_guard lock(mutex);
                    JobRecord record{.hash = hash, .fileSizes = {}};
                    for (auto& file : files)
                        WriteFile(assets / file.path, file.bytes), record.fileSizes[file.path] = file.bytes.size();
                    // Updates the record only once all files are written, so that the job runs again if writing fails.
                    std::swap(record, buildState.records[name]);
                    for (auto& file : record.fileSizes) obsoleteFiles.insert(file.first);
                    buildState.Save();
                    progress.finishedJobCount++;
                } catch (const std::exception& error) {
                    std::lock_guard lock(mutex);
                    errors.push_back(pendingJobs[i].name + ": " + error.what());
                }
        };
        std::vector<std::jthread> workers;
        const size_t workerCount = std::max(1u, std::thread::hardware_concurrency());
        for (size_t i = 1; i < std::min(pendingJobs.size(), workerCount); i++) workers.emplace_back(runJobs);
        runJobs();
    };
    runSteps(false), runSteps(true);

    // Forgets jobs that are no longer planned, so that their files are deleted below. Keeps the jobs of steps that
    // couldn't be planned, and of steps that this builder doesn't know.
    std::erase_if(buildState.records, [&](auto& entry) {
        auto& [name, record] = entry;
        const std::string step = name.substr(0, name.find('/'));
        if (plannedJobs.contains(name) || failedSteps.contains(step) || !std::ranges::count(steps, step, &Step::name))
            return false;
        for (auto& file : record.fileSizes) obsoleteFiles.insert(file.first);
        return true;
    });
    for (auto& [name, record] : buildState.records)
        for (auto& file : record.fileSizes) obsoleteFiles.erase(file.first);
    for (auto& file : obsoleteFiles) fs::remove(assets / file);

    for (auto& [path, usedIn] : requiredFiles)
        if (!fs::exists(assets / path)) errors.push_back(fmt::format("{} is missing, but used in {}", path, usedIn));
    if (errors.empty()) buildState.metadataHash = metadataHash;
    try {
        buildState.Save();
    } catch (const std::exception& error) { errors.push_back(error.what()); }
    return errors;
}

}
