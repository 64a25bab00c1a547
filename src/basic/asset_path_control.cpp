/*
 * Turns references from tables into URLs and local file paths, with URLsControl::FindUrl()
 * resolving them first. ToPath() gives an unresolved reference a URL on a placeholder host instead
 * of failing, and IsMissing() recognizes it by that host. The other methods choose language
 * variants, derive the URL of an image variant and delete the files in a folder.
 */
#include "basic/asset_path_control.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"
#include "foundation/log.h"
#include "foundation/text/uri.h"

#include <algorithm>
#include <filesystem>

namespace velmorine {

WWWFile::DownloadPath AssetPathControl::ToPath(TYPE type, const std::string& urlOrCode, const std::string& folder,
                                               const std::string& filename, const std::string& suffix,
                                               const std::string& ext) {
    std::string url = URLsControl::FindUrl(urlOrCode);
    if (url.empty()) url = fmt::format("http://{}/unknwon/data{}?url={}", placeholderHost, ext, urlOrCode);
    // Without a file name, the path consists of only the type and the URL.
    if (filename.empty()) return {type, url};
    WWWFile::Version version;
    // The query of the URL serves as the version of the file; without a query, the version keeps
    // its default value.
    if (auto query = UriQuery::ExtractQueryText(url)) version = *query;
    return {type, url, folder + filename + suffix + ext, version, true};
}

bool AssetPathControl::IsMissing(const DownloadPath& path) {
    return path.Url().starts_with("http://" + placeholderHost);
}

const std::string& AssetPathControl::SelectByLanguage(const std::string& korean, const std::string& japanese,
                                                      const std::string& english) {
    const Language language = LocaleControl::LanguageBuiltInType();
    return language == Language::Korean ? korean : language == Language::Japanese ? japanese : english;
}

const char* AssetPathControl::LanguageSuffix() {
    const Language language = LocaleControl::LanguageBuiltInType();
    return language == Language::Korean ? "_kr" : language == Language::Japanese ? "_jp" : "_us";
}

std::string AssetPathControl::ConvertImageURL(const std::string& urlOrCode, const std::string& suffix) {
    std::string url = URLsControl::FindUrl(urlOrCode);
    std::ranges::replace(url, '\\', '/');
    const std::string_view path = UriQuery::ExtractHeadText(url);
    // Without a slash, rfind() returns npos, and adding 1 wraps around to 0, the start of the
    // text.
    const size_t nameStart = path.rfind('/') + 1, dotPosition = path.rfind('.');
    // The last dot must be in the file name: in "a.b/x", it is at 1 but the name starts at 4, so
    // the result is empty.
    if (dotPosition == path.npos || dotPosition < nameStart || path.find("png", dotPosition) == path.npos) return "";
    return url.insert(dotPosition, "_" + suffix);
}

void AssetPathControl::EmptyFiles(const std::string& folder) {
    // With an error code, a folder that can't be opened gives an empty loop instead of an
    // exception.
    std::error_code error;
    for (auto& entry : std::filesystem::directory_iterator(folder, error)) {
        if (entry.is_regular_file(error)) std::filesystem::remove(entry, error);
        // A file that can't be deleted is logged, and the loop goes on with the others.
        if (error) Log("can't delete {}: {}", entry.path().string(), error.message());
    }
}

}
