#pragma once
#include "engine_ext/remote/www_managed.h"
#include "records/asset/reference.h"

namespace velmorine {

// Files on the content server. Master data name them by code, or by a whole address. The loads are those of the
// download cache, with the address and version of the file that a code stands for.
class URLsControl {
public:
    static void Open();
    static void Close();
    static const URLs* Find(int64_t code);  // none, too, while closed

    // The address behind a reference: that of its row if it is a code, empty if there is none.
    static std::string FindUrl(const std::string& url);

    static void Resolve(WWWFile::DownloadPath& path);  // gives one with a code the address and version of its row

    static int64_t GetFileSize(const std::vector<WWWFile::DownloadPath>& paths);  // bytes, of each file once

    static WWWFile::Result SetCdnTexture(host::RawImage* target, WWWFile::DownloadPath path,
                                         WWWManaged::CdnTexture how = {});
    static WWWFile::Result LoadFrom_Location(WWWFile::TYPE type, std::vector<WWWFile::Location> locations,
                                             uint32_t options = 0, WWWFile::ORDER order = WWWFile::ORDER::Default,
                                             WWWFile::OnResultCallback callback = {});
    static WWWFile::Result LoadFrom_File_or_Location(const WWWFile::DownloadPath& path, uint32_t options = 0,
                                                     WWWFile::ORDER order = WWWFile::ORDER::Default,
                                                     WWWFile::OnResultCallback callback = {});
    static WWWFile::Result LoadFrom_Ram_or_File_or_Location(const WWWFile::DownloadPath& path, uint32_t options = 0,
                                                            WWWFile::ORDER order = WWWFile::ORDER::Default,
                                                            WWWFile::OnResultCallback callback = {});
    // If the first location is a code, the file's own version and address take the place of these. Any may be empty.
    static WWWFile::Result LoadFrom_Ram_or_File_or_Location(WWWFile::TYPE type, const std::string& ramKey,
                                                            const std::string& filePath, WWWFile::Version version,
                                                            std::vector<WWWFile::Location> locations,
                                                            uint32_t options = 0,
                                                            WWWFile::ORDER order = WWWFile::ORDER::Default,
                                                            WWWFile::OnResultCallback callback = {});
};

}
