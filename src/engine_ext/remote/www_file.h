#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/draw/texture.h"

#include <atomic>

// Loads files from memory, the device or a `Location`, in this order. Downloaded files can be stored on the device.
// Image files must have their bytes in reverse order, even on the server.
namespace velmorine::WWWFile {

// Limits of the memory cache: number of files, and total size in bytes, which can be exceeded while files are in use.
// Set them before loading the first file.
inline int Capacity = 256;
inline int64_t MemoryCapacity = 32 << 20;

inline std::string LastError;  // last error while loading a file; cleared when another file starts loading

enum class ORDER { Default, Foremost, Solo };  // position in the queue: at the end, at the front, or outside the queue

enum : uint32_t {
    OPTION_RAM_ONLY = 1,   // only uses files from the memory cache; never starts loading one
    OPTION_SAVE_ONLY = 2,  // doesn't keep the file in memory; for files that are only needed on the device
    OPTION_AUTO_DELETE = 16,
    OPTION_PROGRESS = 32,  // updates `Data::Progress` during a download
    OPTION_GET_FILE_SIZE = 64,
};

// A requested file, which may still be loading or have failed to load. Several requests can share it.
struct Data {
    TYPE Type = TYPE::Bytes;
    std::string FilePath;
    std::vector<WWWFile::Location> Locations;
    uint32_t Options = 0;

    bool IsDone = false, IsSucceed = false;
    bool IsCanceled = false;  // true once cancelled for all requests, even if the file had already loaded
    std::string Error;
    float Progress = 0;  // from 0 to 1; also 1 if loading has failed
    std::string Bytes;
    std::shared_ptr<host::Texture> Texture;
    // Index in `Locations` of the source that worked; -1 if the file was already stored at `FilePath`. Stays 0 if
    // loading fails.
    int SucceedLocation = 0;
    int64_t FileSize = 0;
    std::atomic<int> ConnectionCount = 0;  // number of uncancelled requests that share this file

    bool HasOption(uint32_t option) const { return Options & option; }
    const std::string& Utf8() const { return Bytes; }
    // These functions convert the file's text to UTF-8 from the encoding in their name. Those ending in "WithoutBom"
    // skip the byte order mark without checking for it, so it must be present.
    std::string Utf8WithoutBom() const;
    std::string Ascii() const;
    std::string Utf16() const;
    std::string Utf16WithoutBom() const;
    int64_t MemorySize() const;
    // Whether the file is in memory, not just saved on the device.
    bool IsLoaded() const { return IsSucceed && !HasOption(OPTION_SAVE_ONLY); }
    // Returns the location from which the file was loaded, or null if it was already stored at `FilePath`. Until
    // loading succeeds, returns the first location, if there is one.
    const WWWFile::Location* Location() const;
    const std::string& Url() const;  // URL of this location, or an empty string if there is none

    void Cancel();  // stops loading the file for all requests
};

// A request for a file, which may still be loading. A loaded file stays in memory as long as any copy of this object
// exists.
class Result {
public:
    Result(std::shared_ptr<struct Handle> handle = {}) : handle_(std::move(handle)) {}
    explicit operator bool() const { return handle_ != nullptr; }
    const Data* operator->() const;
    const Data& Value() const { return *operator->(); }

    void Cancel() const;  // cancels this request; the file keeps loading if another request needs it
    bool IsNotCanceled() const;
    void Close() const;  // drops this request's reference to the memory cache, even if copies of this result exist
    friend bool operator==(const Result&, const Result&) = default;

    Handle* handle() const { return handle_.get(); }

private:
    std::shared_ptr<Handle> handle_;
};
// Called when the file has loaded or failed to load, but never after the request was cancelled.
using OnResultCallback = std::function<void(const Result&)>;

// Loads a file. Requests with the same `ramKey` can share the file in memory. `ramKey`, `filePath` and `locations` can
// be empty.
Result Load(TYPE type, const std::string& ramKey, const std::string& filePath, const Version& version,
            std::vector<Location> locations, uint32_t options = 0, ORDER order = ORDER::Default,
            OnResultCallback callback = {});
Result LoadFrom_Location(TYPE type, std::vector<Location> locations, uint32_t options = 0, ORDER order = ORDER::Default,
                         OnResultCallback callback = {});
Result LoadFrom_File_or_Location(TYPE type, const std::string& filePath, const Version& version,
                                 std::vector<Location> locations, uint32_t options = 0, ORDER order = ORDER::Default,
                                 OnResultCallback callback = {});
Result LoadFrom_File_or_Location(const DownloadPath& path, uint32_t options = 0, ORDER order = ORDER::Default,
                                 OnResultCallback callback = {});
Result LoadFrom_Ram_or_File_or_Location(const DownloadPath& path, uint32_t options = 0, ORDER order = ORDER::Default,
                                        OnResultCallback callback = {});  // uses the URL as `ramKey`
Result LoadFrom_Ram(const std::string& ramKey, OnResultCallback callback = {});

// Call this once per frame, except during a song. It notifies requests that were waiting for a file loaded by another
// request, and lets the cache remove files that are no longer used.
void Update();
void StopTasks();  // cancels all loads, but a running one may continue for another request
void Clear();      // calls StopTasks() and removes unused files from the memory cache
void Terminate();  // calls StopTasks() and empties the memory cache

int GetLoadWaitCount();                              // number of queued and running loads; may include ended ones
int GetRamCacheRefCount(const std::string& ramKey);  // number of references to the file; -1 if it isn't cached
bool RemoveRamCache(const std::string& ramKey);
void RemoveRamCacheAll();
void RemoveUnusedRamCacheAll();

}
