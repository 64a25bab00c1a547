#pragma once
#include "engine_ext/remote/download_path.h"

// Manages the files of the download cache. A file's version is stored next to it, in "<file>.ver". Paths may contain
// names from the server, so files outside the game's own folders are never written or removed.
namespace velmorine::WWWFile {

std::string MakeVersionPath(const std::string& path);
Version ReadVersion(const std::string& versionPath);
bool VersionExists(const std::string& versionPath, const std::string& version);
// Whether the file is on the device in the requested version, or in any version if `version` is std::nullopt. Empty
// files count as missing, because MarkAsMissing() creates them and a power failure can leave them behind.
bool FileExists(const std::string& filePath, const Version& version, const std::string& versionPath = "");
bool DownloadPathExists(const DownloadPath& path, const std::string& versionPath = "");
inline bool IsOnDevice(const DownloadPath& path) { return path.IsBuiltIn() || DownloadPathExists(path); }

// Remembers for one day that the server doesn't have this version of a file, so that the game doesn't request it at
// every start.
int MarkAsMissing(const std::string& filePath, const Version& version);  // returns io::Storage::OK or an error code
bool IsMarkedAsMissing(const std::string& filePath, const Version& version);

void RemoveFile(const std::string& filePath, const std::string& versionPath = "");

// Saves a file, then its version. If the game is killed in between, the file has no version, so it won't be mistaken
// for an up-to-date one. Returns io::Storage::OK or an error code.
int WriteFile(const std::string& filePath, std::string_view bytes, const Version& version);

}
