#pragma once
#include "engine_ext/remote/location.h"

#include <set>

namespace velmorine::WWWFile {

enum class TYPE { Ignore = -1, Bytes, Texture };

// A downloadable file: its type, version, URL and path on the device.
class DownloadPath {
public:
    enum class Status { InvalidUrl = -1, Duplicated = -2, AlreadyExists = -3, NotInstalled = 1, Linked = 2 };

    DownloadPath() = default;
    DownloadPath(TYPE type, const std::string& url) : DownloadPath(type, url, "", {}, false) {}
    // If `shared` is true, this path uses the same file as the first shared path with this URL, so that the file is
    // only stored once.
    DownloadPath(TYPE type, const std::string& url, const std::string& filePath, const Version& version, bool shared);
    explicit operator bool() const { return !url_.empty(); }

    TYPE Type() const { return type_; }
    const std::string& Url() const { return url_; }  // a URL, or a code that URLsControl converts to one
    const std::string& FilePath() const { return filePath_; }
    const WWWFile::Version& Version() const { return version_; }
    bool IsBuiltIn() const { return Location::IsBuiltIn(version_); }
    bool Shared() const { return shared_; }
    bool IsLinked() const { return isLinked_; }  // whether an earlier shared path with the same URL provides the file
    std::vector<Location> Locations() const;
    std::string ToString() const;

    void SetUrl(const std::string& url, const WWWFile::Version& version) { url_ = url, version_ = version; }

    // Checks the state of the file. NotInstalled means that the download cache doesn't contain this version of the
    // file. To detect duplicates in a list, pass the same `checkedFileKeys` for all its files.
    Status CheckStatus(const std::function<bool(const std::string& url)>& urlChecker = {},
                       std::set<std::string>* checkedFileKeys = nullptr) const;

    // Returns the "file://" URL of the file's path on the device, for example to play a sound. Doesn't check whether
    // the file exists. Returns an empty string if `path` is empty.
    static std::string GetFileInstalledUri(const DownloadPath& path);
    static void ClearShared();

private:
    TYPE type_ = TYPE::Bytes;
    std::string url_, filePath_;
    WWWFile::Version version_;
    bool shared_ = false, isLinked_ = false;
};

}
