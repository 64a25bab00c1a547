/*
 * Stores downloaded files with their versions and decides whether a stored file can still be used.
 * An empty file with a version is a marker for a file that the server lacks, so FileExists()
 * rejects it and IsMarkedAsMissing() looks for it. Writing and removing both start with the
 * version file, so that a version never describes other contents than those it was saved with.
 */
#include "engine_ext/remote/cache_file.h"

#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/log.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>

namespace velmorine::WWWFile {

using io::Storage;
namespace fs = std::filesystem;

// Compares whole path components, so "a/../b" is refused but "a..b" is not. A null character is
// refused because system calls would end the path there and use a different file from the one
// checked.
static bool IsAllowedPath(const std::string& path) {
    if (path.empty()) return false;
    const bool isAllowed = (path.starts_with(Folders::persistent) || path.starts_with(Folders::cache)) &&
                           path.find('\0') == path.npos &&
                           std::ranges::none_of(fs::path(path), [](auto& part) { return part == ".."; });
    if (!isAllowed) Log("downloaded files can't be stored at {}", path);
    return isAllowed;
}

std::string MakeVersionPath(const std::string& path) { return path + ".ver"; }

Version ReadVersion(const std::string& versionPath) {
    return Storage::Exists(versionPath) ? Storage::ReadAllText(versionPath) : std::nullopt;
}

bool VersionExists(const std::string& versionPath, const std::string& version) {
    // A missing version file gives std::nullopt, which differs from every string, even an empty
    // one.
    return ReadVersion(versionPath) == version;
}

bool FileExists(const std::string& filePath, const Version& version, const std::string& versionPath) {
    std::error_code error;
    if (!IsAllowedPath(filePath) || !Storage::Exists(filePath) || fs::is_empty(filePath, error)) return false;
    return !version || VersionExists(versionPath.empty() ? MakeVersionPath(filePath) : versionPath, *version);
}

bool DownloadPathExists(const DownloadPath& path, const std::string& versionPath) {
    return path && FileExists(path.FilePath(), path.Version(), versionPath);
}

// Without a version, the empty file is still written, but IsMarkedAsMissing() won't accept it.
int MarkAsMissing(const std::string& filePath, const Version& version) { return WriteFile(filePath, "", version); }
bool IsMarkedAsMissing(const std::string& filePath, const Version& version) {
    // With an error code, these functions don't throw. If the time can't be read,
    // last_write_time() returns the earliest possible time, so the marker counts as expired.
    std::error_code error;
    return version && IsAllowedPath(filePath) && Storage::Exists(filePath) && fs::is_empty(filePath, error) &&
           VersionExists(MakeVersionPath(filePath), *version) &&
           fs::last_write_time(filePath, error) + std::chrono::days(1) > fs::file_time_type::clock::now();
}

void RemoveFile(const std::string& filePath, const std::string& versionPath) {
    if (!IsAllowedPath(filePath)) return;
    // Deletes the version file first. If the game is killed in between, the remaining file has no version, so it won't
    // be mistaken for an up-to-date one.
    Storage::Delete(versionPath.empty() ? MakeVersionPath(filePath) : versionPath);
    Storage::Delete(filePath);
}

int WriteFile(const std::string& filePath, std::string_view bytes, const Version& version) {
    if (!IsAllowedPath(filePath)) return Storage::ERROR_UNKNOWN;
    const std::string versionPath = MakeVersionPath(filePath);
    // If the version can't be deleted, the old file stays untouched. The version is deleted even
    // if no new one is given, as it would otherwise be taken for that of the new bytes.
    int status = Storage::Delete(versionPath);
    // Deletes the old file first, because replacing an existing file takes longer on some file systems.
    if (status == Storage::OK) status = Storage::Delete(filePath);
    if (status == Storage::OK) status = Storage::WriteAllBytes(filePath, bytes);
    if (status != Storage::OK || !version) return status;
    // Flushing before the test makes write errors show up in the stream's state; otherwise the
    // text might only be written when the stream is destroyed. On failure, the file itself
    // remains, without a valid version.
    return std::ofstream(versionPath) << *version << std::flush ? Storage::OK : Storage::ERROR_UNKNOWN;
}

}
