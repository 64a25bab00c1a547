#pragma once
#include "engine_ext/remote/download_path.h"

// Manages the files of the download cache. The version of each file is stored next to it, in "<file>.ver". A file only
// counts as present if it has the requested version. Because paths may come from the server, files outside the game's
// own folders count as missing and are never written or removed.
namespace velmorine::WWWFile {

std::string MakeVersionPath(const std::string& path);
Version ReadVersion(const std::string& versionPath);
bool VersionExists(const std::string& versionPath, const std::string& version);
// Whether the file is on the device in the requested version. Empty files count as missing: either the server doesn't
// have them, or they were damaged by a power failure.
bool FileExists(const std::string& filePath, const Version& version, const std::string& versionPath = "");
bool DownloadPathExists(const DownloadPath& path, const std::string& versionPath = "");
inline bool IsOnDevice(const DownloadPath& path) { return path.IsBuiltIn() || DownloadPathExists(path); }

// Marks a file as missing on the server, so that it isn't requested at every start. It is only requested again after a
// day, or when it is needed.
int MarkAsMissing(const std::string& filePath, const Version& version);  // returns an io::Storage result code
bool IsMarkedAsMissing(const std::string& filePath, const Version& version);

void RemoveFile(const std::string& filePath, const std::string& versionPath = "");

// Saves a file. If `version` is set, the cache never contains an incomplete file that counts as valid, even if the game
// is killed while saving. Returns an io::Storage result code.
int WriteFile(const std::string& filePath, std::string_view bytes, const Version& version);

}
