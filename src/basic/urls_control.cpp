/*
 * Translates file codes from the master data into URLs and versions, then passes the requests on
 * to WWWFile or WWWManaged. A string that parses as an integer is treated as a code, and other
 * strings as URLs. Open() must run after the table is loaded, because lookups by code find nothing
 * until then, and it also builds the index by URL that GetFileSize() needs. The loading functions
 * fall back to the caller's own arguments if a code has no usable row.
 */
#include "basic/urls_control.h"

#include "foundation/text/parse_integer.h"
#include "records/storage/storage.h"

#include <unordered_map>
#include <unordered_set>

namespace velmorine {
namespace {

// The keys and pointers refer to the rows in Storage and own nothing. While the table is open, its
// rows must not be moved or removed, and their URLs must not change.
struct UrlIndex {
    bool isOpened = false;
    std::unordered_map<std::string_view, const URLs*> rowsByUrl;  // each URL's first row in the table
} urlIndex;

// Returns null if the text isn't an integer, the code is unknown or the table is closed.
const URLs* FindRowByCode(const std::string& urlOrCode) {
    const auto code = ParseInteger<int64_t>(urlOrCode);
    return code ? URLsControl::Find(*code) : nullptr;
}
// Treats a row whose file is missing like an unknown code, so callers keep the path or locations
// they were given.
const URLs* FindRowIfFileExists(const std::string& urlOrCode) {
    const URLs* row = FindRowByCode(urlOrCode);
    return row && row->isExist ? row : nullptr;
}

}

void URLsControl::Open() {
    // Replacing the whole index drops pointers from an earlier Open(), so this can be called again
    // after the table is reloaded.
    urlIndex = {.isOpened = true, .rowsByUrl = {}};
    for (URLs& row : network::Storage<int64_t, URLs>::Values()) {
        // Changes the stored row itself, so that GetFileSize() adds nothing for a missing file.
        if (!row.isExist) row.size = 0;
        urlIndex.rowsByUrl.try_emplace(row.url, &row);
    }
}

void URLsControl::Close() { urlIndex = {}; }

const URLs* URLsControl::Find(int64_t code) {
    return urlIndex.isOpened ? network::Storage<int64_t, URLs>::TryFind(code) : nullptr;
}

std::string URLsControl::FindUrl(const std::string& urlOrCode) {
    // Only text that isn't a number comes back unchanged. An unknown code gives an empty string,
    // as does any code while the table is closed.
    if (!ParseInteger<int64_t>(urlOrCode)) return urlOrCode;
    const URLs* row = FindRowByCode(urlOrCode);
    return row ? row->url : "";
}

void URLsControl::ResolveCode(WWWFile::DownloadPath& path) {
    if (const URLs* row = FindRowIfFileExists(path.Url())) path.SetUrl(row->url, row->version);
}

int64_t URLsControl::GetFileSize(const std::vector<WWWFile::DownloadPath>& paths) {
    int64_t totalSize = 0;
    std::unordered_set<const URLs*> countedRows;
    for (auto& path : paths) {
        const URLs* row = FindRowByCode(path.Url());
        // A path may hold a URL instead of a code, so the URL index is the second choice.
        if (const auto found = urlIndex.rowsByUrl.find(path.Url()); !row && found != urlIndex.rowsByUrl.end())
            row = found->second;
        // insert() reports false for a row that was already counted. If one path has a row's code
        // and another its indexed URL, a size of 100 adds 100, not 200.
        if (row && countedRows.insert(row).second) totalSize += row->size;
    }
    return totalSize;
}

WWWFile::Result URLsControl::SetCdnTexture(host::RawImage* target, WWWFile::DownloadPath path,
                                           WWWManaged::CdnTexture options) {
    // `path` is a copy, so the caller's object keeps its code.
    ResolveCode(path);
    return WWWManaged::SetCdnTexture(target, path, std::move(options));
}

WWWFile::Result URLsControl::LoadFrom_Location(WWWFile::TYPE type, std::vector<WWWFile::Location> locations,
                                               uint32_t options, WWWFile::ORDER order,
                                               WWWFile::OnResultCallback callback) {
    // Only the first location may be a code; the others are passed on as they are.
    if (!locations.empty()) locations[0].url = FindUrl(locations[0].url);
    return WWWFile::LoadFrom_Location(type, std::move(locations), options, order, std::move(callback));
}

WWWFile::Result URLsControl::LoadFrom_Ram_or_File_or_Location(WWWFile::TYPE type, const std::string& ramKey,
                                                              const std::string& filePath, WWWFile::Version version,
                                                              std::vector<WWWFile::Location> locations,
                                                              uint32_t options, WWWFile::ORDER order,
                                                              WWWFile::OnResultCallback callback) {
    // The check for an empty list must come first, since locations[0] would be undefined
    // behaviour. `row` points into the table, so it stays valid when `locations` is replaced.
    if (const URLs* row = locations.empty() ? nullptr : FindRowIfFileExists(locations[0].url))
        version = row->version, locations = WWWFile::Location::CreateAuto(filePath, row->url, row->version);
    return WWWFile::Load(type, ramKey, filePath, version, std::move(locations), options, order, std::move(callback));
}

WWWFile::Result URLsControl::LoadFrom_Ram_or_File_or_Location(const WWWFile::DownloadPath& path, uint32_t options,
                                                              WWWFile::ORDER order,
                                                              WWWFile::OnResultCallback callback) {
    // The RAM key is the path's text as given, before a code is resolved.
    return LoadFrom_Ram_or_File_or_Location(path.Type(), path.Url(), path.FilePath(), path.Version(), path.Locations(),
                                            options, order, std::move(callback));
}

WWWFile::Result URLsControl::LoadFrom_File_or_Location(const WWWFile::DownloadPath& path, uint32_t options,
                                                       WWWFile::ORDER order, WWWFile::OnResultCallback callback) {
    return LoadFrom_Ram_or_File_or_Location(path.Type(), "", path.FilePath(), path.Version(), path.Locations(), options,
                                            order, std::move(callback));
}

}
