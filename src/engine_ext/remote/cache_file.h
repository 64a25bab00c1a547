#pragma once
#include "engine_ext/remote/download_path.h"

// The files of the download cache. Next to each file, "<file>.ver" contains its version. A file only counts as present
// if it has the requested version. Paths may come from the server, so files outside the game's own folders count as
// missing, and are never written or removed.
namespace velmorine::WWWFile {

std::string MakeVersionPath(const std::string& path);
Version ReadVersion(const std::string& versionPath);
bool VersionExists(const std::string& versionPath, const std::string& version);
// Empty files count as missing: the server doesn't have them, or they were damaged by a power cut.
bool FileExists(const std::string& filePath, const Version& version, const std::string& versionPath = "");
bool DownloadPathExists(const DownloadPath& path, const std::string& versionPath = "");
inline bool IsOnDevice(const DownloadPath& path) { return path.IsBuiltIn() || DownloadPathExists(path); }

// Marks a file as missing on the server, to avoid requesting it at every start. It is only requested again after a day,
// or when it is needed.
int MarkAsMissing(const std::string& filePath, const Version& version);  // returns a result code of io::Storage
bool IsMarkedAsMissing(const std::string& filePath, const Version& version);

void RemoveFile(const std::string& filePath, const std::string& versionPath = "");

// If `version` is set, the cache contains either the complete file and its version or no valid file, even if the game
// is killed meanwhile. Returns a result code of io::Storage.
int WriteFile(const std::string& filePath, std::string_view bytes, const Version& version);

}
