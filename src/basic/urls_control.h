#pragma once
#include "engine_ext/remote/www_managed.h"
#include "records/asset/reference.h"

namespace velmorine {

// Files on the content server. The master data refer to them by code or by full address. The loading functions work
// like those of WWWFile, but also accept codes, and use the address and version from the table.
class URLsControl {
public:
    static void Open();
    static void Close();
    static const URLs* Find(int64_t code);  // also null if closed

    // Returns the address for a reference. For a code, this is the address in its row, or an empty string if there is
    // none.
    static std::string FindUrl(const std::string& url);

    static void Resolve(WWWFile::DownloadPath& path);  // replaces an existing file's code with its address and version

    static int64_t GetFileSize(const std::vector<WWWFile::DownloadPath>& paths);  // bytes, counting each file once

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
    // If the first location is a code, the address and version in its row replace `locations` and `version`. All
    // parameters except `type` may be empty.
    static WWWFile::Result LoadFrom_Ram_or_File_or_Location(WWWFile::TYPE type, const std::string& ramKey,
                                                            const std::string& filePath, WWWFile::Version version,
                                                            std::vector<WWWFile::Location> locations,
                                                            uint32_t options = 0,
                                                            WWWFile::ORDER order = WWWFile::ORDER::Default,
                                                            WWWFile::OnResultCallback callback = {});
};

}
