#include "basic/urls_control.h"

#include "foundation/text/parse_integer.h"
#include "records/storage/storage.h"

#include <unordered_map>
#include <unordered_set>

namespace velmorine {
namespace {

struct Addresses {
    bool isOpened = false;
    std::unordered_map<std::string_view, const URLs*> byAddress;  // maps each URL to the first row that contains it
} addresses;

const URLs* FindRowByCode(const std::string& url) {
    const auto code = ParseInteger<int64_t>(url);
    return code ? URLsControl::Find(*code) : nullptr;
}
const URLs* FindExistingFile(const std::string& url) {
    const URLs* row = FindRowByCode(url);
    return row && row->isExist ? row : nullptr;
}

}

void URLsControl::Open() {
    addresses = {.isOpened = true, .byAddress = {}};
    for (URLs& row : network::Storage<int64_t, URLs>::Values()) {
        if (!row.isExist) row.size = 0;
        addresses.byAddress.try_emplace(row.url, &row);
    }
}

void URLsControl::Close() { addresses = {}; }

const URLs* URLsControl::Find(int64_t code) {
    return addresses.isOpened ? network::Storage<int64_t, URLs>::TryFind(code) : nullptr;
}

std::string URLsControl::FindUrl(const std::string& url) {
    if (!ParseInteger<int64_t>(url)) return url;
    const URLs* row = FindRowByCode(url);
    return row ? row->url : "";
}

void URLsControl::Resolve(WWWFile::DownloadPath& path) {
    if (const URLs* row = FindExistingFile(path.Url())) path.SetUrl(row->url, row->version);
}

int64_t URLsControl::GetFileSize(const std::vector<WWWFile::DownloadPath>& paths) {
    int64_t size = 0;
    std::unordered_set<const URLs*> counted;
    for (auto& path : paths) {
        const URLs* row = FindRowByCode(path.Url());
        if (const auto found = addresses.byAddress.find(path.Url()); !row && found != addresses.byAddress.end())
            row = found->second;
        if (row && counted.insert(row).second) size += row->size;
    }
    return size;
}

WWWFile::Result URLsControl::SetCdnTexture(host::RawImage* target, WWWFile::DownloadPath path,
                                           WWWManaged::CdnTexture options) {
    Resolve(path);
    return WWWManaged::SetCdnTexture(target, path, std::move(options));
}

WWWFile::Result URLsControl::LoadFrom_Location(WWWFile::TYPE type, std::vector<WWWFile::Location> locations,
                                               uint32_t options, WWWFile::ORDER order,
                                               WWWFile::OnResultCallback callback) {
    if (!locations.empty()) locations[0].url = FindUrl(locations[0].url);
    return WWWFile::LoadFrom_Location(type, std::move(locations), options, order, std::move(callback));
}

WWWFile::Result URLsControl::LoadFrom_Ram_or_File_or_Location(WWWFile::TYPE type, const std::string& ramKey,
                                                              const std::string& filePath, WWWFile::Version version,
                                                              std::vector<WWWFile::Location> locations,
                                                              uint32_t options, WWWFile::ORDER order,
                                                              WWWFile::OnResultCallback callback) {
    if (const URLs* row = locations.empty() ? nullptr : FindExistingFile(locations[0].url))
        version = row->version, locations = WWWFile::Location::CreateAuto(filePath, row->url, row->version);
    return WWWFile::Load(type, ramKey, filePath, version, std::move(locations), options, order, std::move(callback));
}

WWWFile::Result URLsControl::LoadFrom_Ram_or_File_or_Location(const WWWFile::DownloadPath& path, uint32_t options,
                                                              WWWFile::ORDER order,
                                                              WWWFile::OnResultCallback callback) {
    return LoadFrom_Ram_or_File_or_Location(path.Type(), path.Url(), path.FilePath(), path.Version(), path.Locations(),
                                            options, order, std::move(callback));
}

WWWFile::Result URLsControl::LoadFrom_File_or_Location(const WWWFile::DownloadPath& path, uint32_t options,
                                                       WWWFile::ORDER order, WWWFile::OnResultCallback callback) {
    return LoadFrom_Ram_or_File_or_Location(path.Type(), "", path.FilePath(), path.Version(), path.Locations(), options,
                                            order, std::move(callback));
}

}
