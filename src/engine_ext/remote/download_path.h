#pragma once
#include "engine_ext/remote/location.h"

#include <set>

namespace velmorine::WWWFile {

enum class TYPE { Ignore = -1, Bytes, Texture };

// Describes a file: where it comes from, where it is stored, and what type it has. If the address is empty, there is no
// file.
class DownloadPath {
public:
    enum class Status { InvalidUrl = -1, Duplicated = -2, AlreadyExists = -3, NotInstalled = 1, Linked = 2 };

    DownloadPath() = default;
    DownloadPath(TYPE type, const std::string& url) : DownloadPath(type, url, "", {}, false) {}
    // `shared` paths with the same address all use the file of the first such path.
    DownloadPath(TYPE type, const std::string& url, const std::string& filePath, const Version& version, bool shared);
    explicit operator bool() const { return !url_.empty(); }

    TYPE Type() const { return type_; }
    const std::string& Url() const { return url_; }  // may be a code, see URLsControl
    const std::string& FilePath() const { return filePath_; }
    const WWWFile::Version& Version() const { return version_; }
    bool IsBuiltIn() const { return Location::IsBuiltIn(version_); }
    bool Shared() const { return shared_; }
    bool IsLinked() const { return isLinked_; }  // uses the file of an earlier path
    std::vector<Location> Locations() const;
    std::string ToString() const;

    void SetUrl(const std::string& url, const WWWFile::Version& version) { url_ = url, version_ = version; }

    // Only files with the status NotInstalled need to be downloaded. To detect duplicates in a list, pass the same
    // `knownFiles` for each file.
    Status CheckStatus(const std::function<bool(const std::string& url)>& urlChecker = {},
                       std::set<std::string>* knownFiles = nullptr) const;

    // Returns the local URI of the installed file, for sound and video players that open files themselves. Doesn't
    // check whether the file exists. Empty if `path` is empty.
    static std::string GetFileInstalledUri(const DownloadPath& path);
    static void ClearShared();

private:
    TYPE type_ = TYPE::Bytes;
    std::string url_, filePath_;
    WWWFile::Version version_;
    bool shared_ = false, isLinked_ = false;
};

}
