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

// If two loads wrote the same file, they would damage it. So the second one waits, and then finds the file on the
// device.
class Claim {
public:
    explicit Claim(std::string file) : file_(std::move(file)) { files_.insert(file_); }
    Claim(const Claim&) = delete;
    ~Claim() { files_.erase(file_); }
    static bool IsFree(const std::string& file) { return !files_.contains(file); }

private:
    std::string file_;
    static inline std::set<std::string> files_;
};

// Waits for a response, but not indefinitely: a server that stops sending may never close the connection.
class Answer final : public host::Wait {
public:
    Answer(const host::WebRequest& request, Data& data) : request_(request), data_(data) { data.Progress = 0; }
    bool await_ready() { return request_.finished(); }
    bool Over() override {
        if (data_.HasOption(OPTION_PROGRESS)) data_.Progress = request_.progress() * 0.99f;
        const double now = host::Clock::real;
        silence_ += std::min(now - std::exchange(last_, now), 1.0);  // limited, as the game may have been suspended
        if (std::exchange(bytes_, request_.body().size()) != request_.body().size()) silence_ = 0;
        return request_.finished() || silence_ > kLongestSilence;
    }
    std::string await_resume() { return request_.finished() ? request_.error() : "the server stopped responding"; }

private:
    static constexpr double kLongestSilence = 30;
    const host::WebRequest& request_;
    Data& data_;
    size_t bytes_ = 0;
    double silence_ = 0, last_ = host::Clock::real;
};

std::optional<Payload> Decode(TYPE type, std::string bytes, bool isReverse, const std::string& name) {
    if (type == TYPE::Bytes) return Payload{.bytes = std::move(bytes)};
    if (type == TYPE::Ignore) return {};
    if (isReverse) std::ranges::reverse(bytes);
    auto texture = host::Texture::Decode(bytes, name);
    return texture ? std::optional(Payload{.texture = std::move(texture)}) : std::nullopt;
}

// Images that are only saved aren't decoded. This check recognises error pages. If an image is damaged in another way,
// it is downloaded again when it is needed.
bool SeemsToBePicture(std::string_view backToFront) {
    const std::string start(backToFront.rbegin(), backToFront.rbegin() + std::min<size_t>(backToFront.size(), 4));
    return start == "\x89PNG" || start.starts_with("\xFF\xD8");
}

std::optional<Payload> DecodeStored(const Data& data, const std::string& bytes, const std::string& name) {
    if (data.Type != TYPE::Texture || !data.HasOption(OPTION_SAVE_ONLY)) return Decode(data.Type, bytes, true, name);
    return SeemsToBePicture(bytes) ? std::optional(Payload()) : std::nullopt;
}

// Whether the file is quick to open, so that it doesn't need its own thread.
bool IsLittle(const Data& data, const std::optional<std::string>& bytes) {
    return bytes && bytes->size() < 100'000 && (data.Type == TYPE::Bytes || data.HasOption(OPTION_SAVE_ONLY));
}

// Servers may only refer to local files that ship with the game. All others belong to the player.
bool ShipsWithTheGame(const std::string& uri) {
    const std::string folder = MakeFileUri::Rebuild(Folders::assets);
    return uri.starts_with(folder) && PathInside(Folders::assets, std::string_view(uri).substr(folder.size()));
}

// Runs on another thread. Without `bytes`, `from` is a local file.
Loaded Open(const Data& data, const Location& from, std::optional<std::string> bytes, const Version& version) try {
    if (!bytes) bytes = ReadUri(from.url, SIZE_MAX);
    if (!bytes) return {.error = "can't read " + from.url};
    auto payload = DecodeStored(data, *bytes, from.url);
    if (!payload) return {.error = from.url + " is damaged"};
    if (data.FilePath.empty() || from.noSave) return {.payload = std::move(payload)};
    const int result = WriteFile(data.FilePath, *bytes, version);
    if (result == io::Storage::OK) return {.payload = std::move(payload)};
    if (data.HasOption(OPTION_SAVE_ONLY)) payload.reset();
    return {.payload = std::move(payload), .error = std::to_string(result)};
} catch (const std::exception& error) {  // for example, if an image is too large
    return {.error = error.what()};
}

}

std::optional<Payload> LoadObject(const host::WebRequest& www, TYPE type, bool isReverse) {
    return Decode(type, www.body(), isReverse, "An answer");
}

host::Async<Loaded> LoadFile(std::shared_ptr<Data> data, Version version) {
    Loaded loaded;
    std::optional<Claim> claim;
    const bool isOnlySaved = data->HasOption(OPTION_SAVE_ONLY);
    if (const std::string& file = data->FilePath; !file.empty()) {
        co_await host::Until([&] { return Claim::IsFree(file); });
        claim.emplace(file);
        const bool isThere = FileExists(file, version);
        if (isThere && isOnlySaved) loaded.payload.emplace();
        else if (isThere)
            loaded = co_await Background([=] { return Open(*data, {.url = file, .noSave = true}, {}, version); });
        else if (!IsMarkedAsLost(file, version)) RemoveFile(file);  // the file is outdated
    }
    for (int i = 0; !loaded.payload && i < std::ssize(data->Locations); ++i) {
        const Location& from = data->Locations[i];
        if (version && !from.isLastVersion) {
            const host::WebRequest request({.url = from.url + ".ver"});
            const std::string error = co_await Answer(request, *data);
            if (!error.empty() || request.body() != *version) continue;
        }
        std::optional<std::string> bytes;
        if (MakeFileUri::IsFileUri(from.url)) {
            if (!ShipsWithTheGame(from.url)) {
                loaded.error = from.url + " doesn't belong to the game";
                continue;
            }
        } else {
            host::WebRequest request({.url = from.url});
            loaded.error = co_await Answer(request, *data);
            if (loaded.error.empty() && from.validChecker && !from.validChecker(request))
                loaded.error = "WWWFILE_INVALID_WWW";
            if (!loaded.error.empty()) continue;
            bytes = request.TakeBody();
        }
        const bool isLittle = IsLittle(*data, bytes);
        loaded = co_await Background([=, &from]() mutable { return Open(*data, from, std::move(bytes), version); },
                                     isLittle);
        loaded.location = i;
    }
    if (loaded.payload && isOnlySaved) loaded.payload.emplace();
    co_return loaded;
}

}
