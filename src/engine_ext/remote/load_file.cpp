#include "engine_ext/remote/load_file.h"

#include "engine_ext/background.h"
#include "engine_ext/remote/cache_file.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/text/uri.h"
#include "host/task/waits.h"
#include "native/read_uri.h"

#include <fmt/format.h>

namespace velmorine::WWWFile {
namespace {

// Prevents two LoadFile() calls from writing the same file at the same time. The second call waits, then usually finds
// the finished file on the device.
class FileLock {
public:
    explicit FileLock(std::string file) : file_(std::move(file)) { lockedFiles_.insert(file_); }
    FileLock(const FileLock&) = delete;
    ~FileLock() { lockedFiles_.erase(file_); }
    static bool IsUnlocked(const std::string& file) { return !lockedFiles_.contains(file); }

private:
    std::string file_;
    static inline std::set<std::string> lockedFiles_;
};

// Waits for a response. Gives up if no data arrives for a while, because a stalled server may never close the
// connection.
class ResponseWait final : public host::Wait {
public:
    ResponseWait(const host::WebRequest& request, Data& data) : request_(request), data_(data) { data.Progress = 0; }
    bool await_ready() { return request_.isFinished(); }
    bool IsOver() override {
        if (data_.HasOption(OPTION_PROGRESS)) data_.Progress = request_.progress() * 0.99f;
        const double now = host::Clock::realTime;
        // Counts at most one second per frame, so that suspending the game doesn't cause a timeout.
        idleSeconds_ += std::min(now - std::exchange(lastTime_, now), 1.0);
        if (std::exchange(receivedSize_, request_.body().size()) != request_.body().size()) idleSeconds_ = 0;
        return request_.isFinished() || idleSeconds_ > kMaxIdleSeconds;
    }
    std::string await_resume() { return request_.isFinished() ? request_.error() : "the server stopped responding"; }

private:
    static constexpr double kMaxIdleSeconds = 30;
    const host::WebRequest& request_;
    Data& data_;
    size_t receivedSize_ = 0;
    double idleSeconds_ = 0, lastTime_ = host::Clock::realTime;
};

std::optional<Payload> Decode(TYPE type, std::string bytes, bool isReverse, const std::string& name) {
    if (type == TYPE::Bytes) return Payload{.bytes = std::move(bytes)};
    if (type == TYPE::Ignore) return {};
    if (isReverse) std::ranges::reverse(bytes);
    auto texture = host::Texture::Decode(bytes, name);
    return texture ? std::optional(Payload{.texture = std::move(texture)}) : std::nullopt;
}

// Whether the data looks like a PNG or JPEG image whose bytes are in reverse order. A server may send an error page
// instead, which must not be saved.
bool LooksLikeImage(std::string_view reversedBytes) {
    const std::string signature(reversedBytes.rbegin(),
                                reversedBytes.rbegin() + std::min<size_t>(reversedBytes.size(), 4));
    return signature == "\x89PNG" || signature.starts_with("\xFF\xD8");
}

std::optional<Payload> DecodeStoredFile(const Data& data, const std::string& bytes, const std::string& name) {
    if (data.Type != TYPE::Texture || !data.HasOption(OPTION_SAVE_ONLY))
        return Decode(data.Type, bytes, /*isReverse=*/true, name);
    return LooksLikeImage(bytes) ? std::optional(Payload()) : std::nullopt;
}

// Whether the file can be processed on the shared thread without holding up other tasks: it must be small, already in
// memory, and not an image that has to be decoded.
bool CanUseSharedThread(const Data& data, const std::optional<std::string>& bytes) {
    return bytes && bytes->size() < 100'000 && (data.Type == TYPE::Bytes || data.HasOption(OPTION_SAVE_ONLY));
}

// Whether a local file ships with the game. A server must not be able to make the game load any other local file,
// because it may be private.
bool ShipsWithTheGame(const std::string& uri) {
    const std::string assetsUri = MakeFileUri::Rebuild(Folders::assets);
    return uri.starts_with(assetsUri) && PathInside(Folders::assets, std::string_view(uri).substr(assetsUri.size()));
}

// Runs on a background thread. If `bytes` is std::nullopt, first reads the local file at `location`.
LoadResult DecodeAndSave(const Data& data, const Location& location, std::optional<std::string> bytes,
                         const Version& version) try {
    if (!bytes) bytes = ReadUri(location.url, SIZE_MAX);
    if (!bytes) return {.error = "can't read " + location.url};
    auto payload = DecodeStoredFile(data, *bytes, location.url);
    if (!payload) return {.error = location.url + " is damaged"};
    if (data.FilePath.empty() || location.noSave) return {.payload = std::move(payload)};
    const int writeStatus = WriteFile(data.FilePath, *bytes, version);
    if (writeStatus == io::Storage::OK) return {.payload = std::move(payload)};
    if (data.HasOption(OPTION_SAVE_ONLY)) payload.reset();
    return {.payload = std::move(payload), .error = std::to_string(writeStatus)};
} catch (const std::exception& error) {  // for example, if there isn't enough memory
    return {.error = error.what()};
}

}

std::optional<Payload> LoadObject(const host::WebRequest& request, TYPE type, bool isReverse) {
    return Decode(type, request.body(), isReverse, "A response");
}

host::Async<LoadResult> LoadFile(std::shared_ptr<Data> data, Version version) {
    LoadResult result;
    std::optional<FileLock> fileLock;
    const bool isSaveOnly = data->HasOption(OPTION_SAVE_ONLY);
    if (const std::string& file = data->FilePath; !file.empty()) {
        co_await host::Until([&] { return FileLock::IsUnlocked(file); });
        fileLock.emplace(file);
        const bool exists = FileExists(file, version);
        if (exists && isSaveOnly) result.payload.emplace();
        else if (exists)
            result =
                co_await Background([=] { return DecodeAndSave(*data, {.url = file, .noSave = true}, {}, version); });
        else if (!IsMarkedAsMissing(file, version)) RemoveFile(file);  // deletes an outdated file
    }
    for (int i = 0; !result.payload && i < std::ssize(data->Locations); ++i) {
        const Location& location = data->Locations[i];
        if (version && !location.isLastVersion) {
            const host::WebRequest request({.url = location.url + ".ver"});
            const std::string error = co_await ResponseWait(request, *data);
            if (!error.empty() || request.body() != *version) continue;
        }
        std::optional<std::string> bytes;
        if (MakeFileUri::IsFileUri(location.url)) {
            if (!ShipsWithTheGame(location.url)) {
                result.error = location.url + " doesn't belong to the game";
                continue;
            }
        } else {
            host::WebRequest request({.url = location.url});
            result.error = co_await ResponseWait(request, *data);
            if (result.error.empty() && location.validChecker && !location.validChecker(request))
                result.error = "WWWFILE_INVALID_WWW";
            if (!result.error.empty()) continue;
            bytes = request.TakeBody();
        }
        const bool usesSharedThread = CanUseSharedThread(*data, bytes);
        result = co_await Background(
            [=, &location]() mutable { return DecodeAndSave(*data, location, std::move(bytes), version); },
            usesSharedThread);
        result.locationIndex = i;
    }
    if (result.payload && isSaveOnly) result.payload.emplace();
    co_return result;
}

}
