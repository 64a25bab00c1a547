/*
 * Describes one download by its URL, target file and version, and works out whether it still has
 * to be fetched. Shared downloads of the same URL use a single file, which the constructor looks
 * up in a map that lasts until ClearShared(). CheckStatus() then tells the first of them from
 * those linked to it.
 */
#include "engine_ext/remote/download_path.h"

#include "engine_ext/remote/cache_file.h"
#include "foundation/text/lower.h"
#include "foundation/text/uri.h"

#include <fmt/format.h>

#include <algorithm>
#include <unordered_map>

namespace velmorine::WWWFile {

// Maps the URL of each shared download to its file path.
static std::unordered_map<std::string, std::string> sharedPathsByUrl;

DownloadPath::DownloadPath(TYPE type, const std::string& url, const std::string& filePath,
                           const WWWFile::Version& version, bool shared)
    : type_(type),
      url_(CheckUri::ToURI(url)),
      filePath_(filePath),
      version_(version),
      shared_(shared && !filePath.empty()) {
    if (!shared_) return;
    // The first path registered for a URL wins. If "a.png" is followed by "b.png" for the same
    // URL, the second object also points to "a.png" and is marked as linked.
    const auto [it, isFirst] = sharedPathsByUrl.try_emplace(url_, filePath);
    filePath_ = it->second, isLinked_ = !isFirst;
}

std::vector<Location> DownloadPath::Locations() const {
    return *this ? Location::CreateAuto(filePath_, url_, version_) : std::vector<Location>();
}

// Existing objects keep their path and link; only later ones are registered afresh.
void DownloadPath::ClearShared() { sharedPathsByUrl.clear(); }

DownloadPath::Status DownloadPath::CheckStatus(const std::function<bool(const std::string&)>& urlChecker,
                                               std::set<std::string>* checkedFileKeys) const {
    const bool exists = FileExists(filePath_, version_);
    // This comes before the URL check, so a linked file that is already stored is accepted
    // whatever its URL.
    if (isLinked_ && exists) return Status::Linked;
    if (urlChecker && !urlChecker(url_)) return Status::InvalidUrl;
    if (checkedFileKeys) {
        std::string normalizedPath = ToLower(filePath_);
        std::ranges::replace(normalizedPath, '\\', '/');
        // The set is shared between calls to find repeats within a batch. "Img\A.png" and
        // "img/a.png" give the same key, but the version isn't part of it. A linked download whose
        // key is new goes on to the last line, so it can still be reported as not installed.
        if (!checkedFileKeys->insert(url_ + "&" + normalizedPath).second)
            return isLinked_ ? Status::Linked : Status::Duplicated;
    }
    return exists ? Status::AlreadyExists : Status::NotInstalled;
}

std::string DownloadPath::GetFileInstalledUri(const DownloadPath& path) {
    // An invalid path has no locations, so reading the first one below would be out of range.
    if (!path) return "";
    return path.IsBuiltIn() ? path.Locations()[0].url : MakeFileUri::Rebuild(path.filePath_);
}

std::string DownloadPath::ToString() const {
    return fmt::format("{{url:\"{}\", filePath:\"{}\", version:\"{}\", link:{}, builtIn:{}}}", url_, filePath_,
                       version_.value_or(""), isLinked_ ? "True" : "False", IsBuiltIn() ? "True" : "False");
}

}
