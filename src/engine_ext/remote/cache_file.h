#pragma once
#include "engine_ext/remote/download_path.h"

// The files of the download cache. Beside each one lies "<file>.ver" with its version; a file is of use only if that is
// the wanted one. Paths may come from outside: what does not lie in the game's own folders counts as absent, and is
// neither written nor removed.
namespace velmorine::WWWFile {

std::string MakeVersionPath(const std::string& path);
Version ReadVersion(const std::string& versionPath);
bool VersionExists(const std::string& versionPath, const std::string& version);
// An empty file counts as none: the server does not have it, or a power cut has emptied it.
bool FileExists(const std::string& filePath, const Version& version, const std::string& versionPath = "");
bool DownloadPathExists(const DownloadPath& path, const std::string& versionPath = "");
inline bool IsThere(const DownloadPath& path) { return path.IsBuiltIn() || DownloadPathExists(path); }

// What the server does not have is marked, so that not every start asks for it again: that is done once a day, and
// whenever somebody wants to use it.
int MarkAsLost(const std::string& filePath, const Version& version);  // a result of io::Storage
bool IsMarkedAsLost(const std::string& filePath, const Version& version);

void RemoveFile(const std::string& filePath, const std::string& versionPath = "");

// Wherever the game ends meanwhile, there is the whole file with its version, or none that counts. A result of
// io::Storage.
int WriteFile(const std::string& filePath, std::string_view bytes, const Version& version);

}
