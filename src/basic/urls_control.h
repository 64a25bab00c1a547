#pragma once
#include "engine_ext/remote/www_managed.h"
#include "records/asset/reference.h"

namespace velmorine {

// Looks up files on the content server. The master data refers to them by URL or by code. The loading functions work
// like those of WWWFile and WWWManaged, but also accept codes.
class URLsControl {
public:
    static void Open();
    static void Close();
    static const URLs* Find(int64_t code);  // null if not found, or if the table is closed

    // Returns the URL for a code, or an empty string if there is no such code. Returns URLs unchanged.
    static std::string FindUrl(const std::string& urlOrCode);

    // Replaces a file's code in the path with the file's URL and version. Does nothing if the file doesn't exist.
    static void ResolveCode(WWWFile::DownloadPath& path);

    static int64_t GetFileSize(const std::vector<WWWFile::DownloadPath>& paths);  // in bytes; counts each file once

    static WWWFile::Result SetCdnTexture(host::RawImage* target, WWWFile::DownloadPath path,
                                         WWWManaged::CdnTexture options = {});
    static WWWFile::Result LoadFrom_Location(WWWFile::TYPE type, std::vector<WWWFile::Location> locations,
                                             uint32_t options = 0, WWWFile::ORDER order = WWWFile::ORDER::Default,
                                             WWWFile::OnResultCallback callback = {});
    static WWWFile::Result LoadFrom_File_or_Location(const WWWFile::DownloadPath& path, uint32_t options = 0,
                                                     WWWFile::ORDER order = WWWFile::ORDER::Default,
                                                     WWWFile::OnResultCallback callback = {});
    static WWWFile::Result LoadFrom_Ram_or_File_or_Location(const WWWFile::DownloadPath& path, uint32_t options = 0,
                                                            WWWFile::ORDER order = WWWFile::ORDER::Default,
                                                            WWWFile::OnResultCallback callback = {});
    // If the first location is the code of an existing file, uses the URL and version in the file's table row instead
    // of `locations` and `version`. `ramKey`, `filePath` and `locations` can be empty.
    static WWWFile::Result LoadFrom_Ram_or_File_or_Location(WWWFile::TYPE type, const std::string& ramKey,
                                                            const std::string& filePath, WWWFile::Version version,
                                                            std::vector<WWWFile::Location> locations,
                                                            uint32_t options = 0,
                                                            WWWFile::ORDER order = WWWFile::ORDER::Default,
                                                            WWWFile::OnResultCallback callback = {});
};

}
