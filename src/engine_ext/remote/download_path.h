#pragma once
#include "engine_ext/remote/location.h"

#include <set>

namespace velmorine::WWWFile {

enum class TYPE { Ignore = -1, Bytes, Texture };

// All that is known of one file: where it comes from, where it is kept, what it holds. One without an address stands
// for none at all.
class DownloadPath {
public:
    enum class Status { InvalidUrl = -1, Duplicated = -2, AlreadyExists = -3, NotInstalled = 1, Linked = 2 };

    DownloadPath() = default;
    DownloadPath(TYPE type, const std::string& url) : DownloadPath(type, url, "", {}, false) {}
    // Of the `shared` ones, all with the same address have one file: that of the first.
    DownloadPath(TYPE type, const std::string& url, const std::string& filePath, const Version& version, bool shared);
    explicit operator bool() const { return !url_.empty(); }

    TYPE Type() const { return type_; }
    const std::string& Url() const { return url_; }  // may be a code, see URLsControl
    const std::string& FilePath() const { return filePath_; }
    const WWWFile::Version& Version() const { return version_; }
    bool IsBuiltIn() const { return Location::IsBuiltIn(version_); }
    bool Shared() const { return shared_; }
    bool IsLinked() const { return isLinked_; }  // its file is that of an earlier one
    std::vector<Location> Locations() const;
    std::string ToString() const;

    void SetUrl(const std::string& url, const WWWFile::Version& version) { url_ = url, version_ = version; }

    // Whether it is to be downloaded: that is so for NotInstalled alone. The caller keeps `known` for a whole list.
    Status CheckStatus(const std::function<bool(const std::string& url)>& urlChecker = {},
                       std::set<std::string>* known = nullptr) const;

    // For players that open a file themselves. Empty for no path.
    static std::string GetFileInstalledUri(const DownloadPath& path);
    static void ClearShared();

private:
    TYPE type_ = TYPE::Bytes;
    std::string url_, filePath_;
    WWWFile::Version version_;
    bool shared_ = false, isLinked_ = false;
};

}
