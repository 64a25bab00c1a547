/*
 * Answers file requests from a shared memory cache and starts a load if the cache has nothing
 * suitable. Each request is a Handle, and handles for the same file point to one Data, whose
 * connection count shows when the last request has gone. A cache hit that is still loading joins a
 * waiting list, which Update() works through. Otherwise, the request goes to the queue or runs as
 * a solo task. In both cases, OnLoad() lets LoadFile() do the work, stores the outcome in the Data
 * and invokes the callback.
 */
#include "engine_ext/remote/www_file.h"

#include "engine_ext/coroutine_task_manager.h"
#include "engine_ext/remote/load_file.h"
#include "engine_ext/remote/load_queue.h"
#include "foundation/collection/pool_dictionary.h"
#include "foundation/log.h"
#include "foundation/text/encoding.h"

#include <filesystem>

namespace velmorine::WWWFile {

using RamCache = PoolDictionary<std::string, std::shared_ptr<Data>>;

// One request for a file. Several requests can share the same data.
struct Handle {
    using RamEntry = PoolDictionaryAutoObj<std::string, std::shared_ptr<Data>>;
    explicit Handle(std::shared_ptr<Data> fileData, RamEntry ramEntry = {})
        : data(std::move(fileData)), ramEntry(std::move(ramEntry)) {
        ++data->ConnectionCount;
    }
    Handle(const Handle&) = delete;
    // Lowers the count unless Cancel() has already done so, because `isCanceled` lets Disconnect()
    // act only once. Unlike Result::Cancel(), this doesn't mark the data as cancelled.
    ~Handle() { Disconnect(); }
    // Cancels the request. Returns true if this ended the last request for `data`.
    bool Disconnect() { return !std::exchange(isCanceled, true) && --data->ConnectionCount == 0; }

    const std::shared_ptr<Data> data;
    RamEntry ramEntry;  // this request's reference to the memory cache, if any
    bool isCanceled = false;
};

namespace {

struct Loader {
    std::optional<RamCache> ramCache;
    std::vector<LoadInfo> waitingLoads;  // requests waiting for a file that another request is loading
    std::vector<Result> soloLoads;
    LoadQueue queue;
} loader;

void InvokeCallback(const LoadInfo& load) {
    if (!load.callback || !load.ret.IsNotCanceled()) return;
    // Logging the exception here lets Update() go on to notify the other waiting requests.
    try {
        load.callback(load.ret);
    } catch (const std::exception& error) { Log("error after loading {}: {}", load.ret->Url(), error.what()); }
}

void MarkAsFailed(Data& data, std::string error) {
    data.IsDone = true, data.IsSucceed = false, data.Progress = 1;
    data.Error = std::move(error);
}

void MarkAsLoaded(Data& data, LoadResult result) {
    data.Bytes = std::move(result.payload->bytes), data.Texture = std::move(result.payload->texture);
    data.SucceedLocation = result.locationIndex;
    std::error_code error;
    // The overloads with `error` don't throw. If the file doesn't exist, FileSize stays 0; if its
    // size can't be read, file_size() returns the largest unsigned value, which becomes -1 here.
    if (data.HasOption(OPTION_GET_FILE_SIZE) && std::filesystem::exists(data.FilePath, error))
        data.FileSize = std::filesystem::file_size(data.FilePath, error);
    data.IsDone = data.IsSucceed = true, data.Progress = 1;
}

RamCache& GetRamCache() {
    // The cache is created on first use and takes its limits at that moment, so later changes to
    // them have no effect until RemoveRamCacheAll() has discarded it.
    if (!loader.ramCache) loader.ramCache.emplace(Capacity, MemoryCapacity);
    return *loader.ramCache;
}

// Looks in the memory cache for a file that suits the request and wasn't cancelled. The file may still be loading, or
// have failed to load.
Result TryLoadFromRam(TYPE type, const std::string& ramKey, uint32_t options, OnResultCallback& callback) {
    Handle::RamEntry ramEntry;
    if (!ramEntry.Commit(ramKey, GetRamCache())) return {};
    const std::shared_ptr<Data> data = *ramEntry.Value();
    // With OPTION_RAM_ONLY, any entry will do, whatever its type; LoadFrom_Ram() relies on this.
    // Other requests need the same type and contents that are kept in memory, but two requests
    // with OPTION_SAVE_ONLY match even if their types differ, since neither needs the contents.
    const bool isSuitable = options & OPTION_RAM_ONLY || (data->Type == type && !data->HasOption(OPTION_SAVE_ONLY)) ||
                            (options & OPTION_SAVE_ONLY && data->HasOption(OPTION_SAVE_ONLY));
    // `callback` must not be moved before this point, because after a miss the caller still passes
    // it to a new load.
    if (!isSuitable || data->IsCanceled) return {};
    LoadInfo load{std::make_shared<Handle>(data, std::move(ramEntry)), {}, std::move(callback)};
    // For a finished file, the callback runs before the caller receives the result. This includes
    // a cached failure, which is reported again instead of being retried.
    if (data->IsDone) InvokeCallback(load);
    else if (load.callback) loader.waitingLoads.push_back(load);
    return load.ret;
}

Result StartLoad(std::shared_ptr<Data> data, const std::string& ramKey, const Version& version, ORDER order,
                 OnResultCallback callback) {
    auto handle = std::make_shared<Handle>(data);
    if (!ramKey.empty()) {
        GetRamCache().Remove(ramKey);  // replaces any existing entry, which doesn't suit this request
        try {
            // The size isn't known yet, so the entry starts with weight 0, and OnLoad() sets the
            // real one. If opening the entry fails, the file still loads but isn't shared through
            // the cache.
            handle->ramEntry.Open(ramKey, data, 0, GetRamCache());
        } catch (const std::exception& error) { Log("can't keep {} in memory: {}", ramKey, error.what()); }
    }
    LoadInfo load{Result(std::move(handle)), version, std::move(callback)};
    // Keeps a copy to return, because `load` is moved into the queue or the task below.
    const Result result = load.ret;
    // Without a file path or locations, there is nothing to load, so the request fails immediately.
    if (data->FilePath.empty() && data->Locations.empty()) order = ORDER::Solo;
    if (order != ORDER::Solo) return loader.queue.Add(std::move(load), order), result;
    loader.soloLoads.push_back(result);
    // The task stops only when the data is cancelled, not when this request alone is.
    CoroutineTaskManager::AddTask(OnLoad(std::move(load)), [result] { return result->IsCanceled; });
    return result;
}

std::shared_ptr<Data> CreateData(TYPE type, const std::string& filePath, std::vector<Location> locations,
                                 uint32_t options) {
    auto data = std::make_shared<Data>();
    data->Type = type, data->FilePath = filePath, data->Locations = std::move(locations), data->Options = options;
    return data;
}

}

host::Routine OnLoad(LoadInfo load) {
    const auto data = load.ret.handle()->data;
    // `data` is declared before this guard and so outlives it. Without the guard, an interrupted
    // load would never set IsDone, and requests in `waitingLoads` would keep waiting for it.
    const std::unique_ptr<Data, void (*)(Data*)> failIfUnfinished(data.get(), [](Data* data) {
        if (!data->IsDone) MarkAsFailed(*data, "interrupted");  // the load was stopped, or an exception was thrown
    });
    LastError.clear();
    LoadResult result = co_await LoadFile(data, load.version);
    if (result.payload) {
        MarkAsLoaded(*data, std::move(result));
    } else {
        MarkAsFailed(*data, result.error.empty() ? "not found" : std::move(result.error));
        LastError = data->Error;
        // Without a path or locations, there was nothing to load, so the failure isn't worth logging.
        const bool hasSource = !data->FilePath.empty() || !data->Locations.empty();
        if (hasSource) Log("can't load {}: {}", data->Url(), data->Error);
    }
    // Replaces the weight of 0 that StartLoad() gave the entry. After a failure, the size is 0 as
    // well.
    load.ret.handle()->ramEntry.ModifyWeight(data->MemorySize());
    InvokeCallback(load);
}

void Data::Cancel() {
    // A file that has already loaded keeps its contents and success state, but IsCanceled keeps
    // TryLoadFromRam() from handing it out again. Otherwise, marking it as failed also sets
    // IsDone, which releases waiting requests.
    if (!IsSucceed) MarkAsFailed(*this, "Canceled");
    IsCanceled = true;
}

int64_t Data::MemorySize() const {
    // Counts four bytes per pixel, so a texture of 1024 x 512 weighs 2,097,152 bytes. Starting
    // with an int64_t makes the whole product 64 bits wide.
    return Texture ? int64_t{4} * Texture->width() * Texture->height() : static_cast<int64_t>(Bytes.size());
}

// The limit matters for short files, because substr() throws if the start lies beyond the end: two
// bytes give an empty string.
std::string Data::Utf8WithoutBom() const { return Bytes.substr(std::min<size_t>(Bytes.size(), 3)); }
std::string Data::Ascii() const { return DecodeText(Bytes, Encoding::Ascii); }
std::string Data::Utf16() const { return DecodeText(Bytes, Encoding::Utf16); }
std::string Data::Utf16WithoutBom() const {
    return DecodeText(std::string_view(Bytes).substr(std::min<size_t>(Bytes.size(), 2)), Encoding::Utf16);
}

const WWWFile::Location* Data::Location() const {
    return SucceedLocation < 0 || Locations.empty() ? nullptr : &Locations[SucceedLocation];
}

const std::string& Data::Url() const {
    // Static, so that the returned reference stays valid after the call.
    static const std::string noUrl;
    return Location() ? Location()->url : noUrl;
}

void AbortLoad(const Result& load) {
    load.Cancel();
    // If this was the last request, Cancel() has already marked the data as done. If others
    // remain, the data is still unfinished here and is cancelled for them too.
    if (!load->IsDone) load.handle()->data->Cancel();
}

// Requires a result that isn't empty, so test it with operator bool first if in doubt.
const Data* Result::operator->() const { return handle_->data.get(); }
bool Result::IsNotCanceled() const { return handle_ && !handle_->isCanceled; }

void Result::Close() const {
    if (handle_) handle_->ramEntry.Close();
}

void Result::Cancel() const {
    if (!handle_) return;
    if (handle_->Disconnect()) {
        handle_->data->Cancel();
        const std::string* ramKey = handle_->ramEntry.Key();
        const auto entry = ramKey && loader.ramCache ? loader.ramCache->TryGetValue(*ramKey) : nullptr;
        // StartLoad() may have replaced the entry under this key with the data of a newer request,
        // so it is removed only if it still holds this data.
        if (entry && entry->Value == handle_->data) loader.ramCache->Remove(*ramKey);
    }
    // Must come last, because the key is read from the cache reference above.
    Close();
}

Result Load(TYPE type, const std::string& ramKey, const std::string& filePath, const Version& version,
            std::vector<Location> locations, uint32_t options, ORDER order, OnResultCallback callback) {
    if (!ramKey.empty())
        if (Result found = TryLoadFromRam(type, ramKey, options, callback)) return found;
    auto data = CreateData(type, filePath, std::move(locations), options);
    if (!(options & OPTION_RAM_ONLY)) return StartLoad(std::move(data), ramKey, version, order, std::move(callback));
    // A miss with OPTION_RAM_ONLY still produces a result, already done and failed, so callers and
    // callbacks can handle it like any other failed load.
    MarkAsFailed(*data, "WWWFILE_RAMCACHE_NOT_FOUND");
    const LoadInfo load{Result(std::make_shared<Handle>(std::move(data))), {}, std::move(callback)};
    InvokeCallback(load);
    return load.ret;
}

Result LoadFrom_Location(TYPE type, std::vector<Location> locations, uint32_t options, ORDER order,
                         OnResultCallback callback) {
    return Load(type, "", "", {}, std::move(locations), options, order, std::move(callback));
}

Result LoadFrom_File_or_Location(TYPE type, const std::string& filePath, const Version& version,
                                 std::vector<Location> locations, uint32_t options, ORDER order,
                                 OnResultCallback callback) {
    return Load(type, "", filePath, version, std::move(locations), options, order, std::move(callback));
}

Result LoadFrom_File_or_Location(const DownloadPath& path, uint32_t options, ORDER order, OnResultCallback callback) {
    return Load(path.Type(), "", path.FilePath(), path.Version(), path.Locations(), options, order,
                std::move(callback));
}

Result LoadFrom_Ram_or_File_or_Location(const DownloadPath& path, uint32_t options, ORDER order,
                                        OnResultCallback callback) {
    if (path)
        if (Result found = TryLoadFromRam(path.Type(), path.Url(), options, callback)) return found;
    return Load(path.Type(), path.Url(), path.FilePath(), path.Version(), path.Locations(), options, order,
                std::move(callback));
}

Result LoadFrom_Ram(const std::string& ramKey, OnResultCallback callback) {
    return Load(TYPE::Ignore, ramKey, "", {}, {}, OPTION_RAM_ONLY, ORDER::Default, std::move(callback));
}

void Update() {
    for (size_t i = 0; i < loader.waitingLoads.size();) {  // uses an index, because callbacks may add or remove loads
        // Cancelled requests leave the list too, but InvokeCallback() doesn't call them.
        if (!loader.waitingLoads[i].ret->IsDone && loader.waitingLoads[i].ret.IsNotCanceled()) {
            ++i;
            continue;
        }
        // The request is taken out of the list before its callback runs, since the callback may
        // change the list. The index stays the same because the next request moves into the gap:
        // after erasing index 1 of three, the former index 2 is at 1.
        const LoadInfo finishedLoad = std::move(loader.waitingLoads[i]);
        loader.waitingLoads.erase(loader.waitingLoads.begin() + i);
        InvokeCallback(finishedLoad);
    }
    std::erase_if(loader.soloLoads, [](const Result& load) { return load->IsDone; });
    if (loader.ramCache) loader.ramCache->UpdateGarbages();
}

void StopTasks() {
    loader.queue.Cancel();
    for (auto& load : std::exchange(loader.soloLoads, {})) load.Cancel();
    // These requests only share a load, so cancelling them stops it only if no other request for
    // the file is left.
    for (auto& load : std::exchange(loader.waitingLoads, {})) load.ret.Cancel();
}

void Clear() {
    StopTasks();
    RemoveUnusedRamCacheAll();
}

void Terminate() {
    StopTasks();
    RemoveRamCacheAll();
}

// Solo loads that have ended are counted until the next Update() removes them.
int GetLoadWaitCount() { return loader.queue.Count() + std::ssize(loader.soloLoads); }
int GetRamCacheRefCount(const std::string& ramKey) {
    return loader.ramCache ? loader.ramCache->GetReferenceCount(ramKey) : -1;
}
bool RemoveRamCache(const std::string& ramKey) { return loader.ramCache && loader.ramCache->Remove(ramKey); }
void RemoveRamCacheAll() { loader.ramCache.reset(); }
void RemoveUnusedRamCacheAll() {
    if (loader.ramCache) loader.ramCache->RemoveUnusedAll();
}

}
