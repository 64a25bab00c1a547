#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/draw/texture.h"

#include <atomic>

// Loads files of the content server: from memory, else from the device, else from their locations, which also puts
// them on the device. Pictures are stored back to front everywhere.
namespace velmorine::WWWFile {

// Of what is kept in memory; read when the first file is.
inline int Capacity = 256;
inline int64_t MemoryCapacity = 32 << 20;  // bytes

inline std::string LastError;  // why a load failed, whichever was the last to; empty once another one begins

enum class ORDER { Default, Foremost, Solo };  // behind all others; before them; beside them

enum : uint32_t {
    OPTION_RAM_ONLY = 1,   // fails at once if it is not in memory
    OPTION_SAVE_ONLY = 2,  // only sees to it that the file is on the device
    OPTION_AUTO_DELETE = 16,
    OPTION_PROGRESS = 32,  // `Progress` moves
    OPTION_GET_FILE_SIZE = 64,
};

// A file that is loaded or being loaded, for all who asked for it.
struct Data {
    TYPE Type = TYPE::Bytes;
    std::string FilePath;
    std::vector<WWWFile::Location> Locations;
    uint32_t Options = 0;

    bool IsDone = false, IsSucceed = false;
    bool IsCanceled = false;  // by all who had asked for it
    std::string Error;        // why it failed
    float Progress = 0;       // from 0 to 1
    std::string Bytes;
    std::shared_ptr<host::Texture> Texture;
    int SucceedLocation = 0;  // which one had it, or -1: it was on the device
    int64_t FileSize = 0;
    std::atomic<int> ConnectionCount = 0;  // of those who want it

    bool HasOption(uint32_t option) const { return Options & option; }
    const std::string& Utf8() const { return Bytes; }
    // What the bytes say if they are of another encoding, a byte-order mark included or passed over.
    std::string Utf8WithoutBom() const;
    std::string Ascii() const;
    std::string Utf16() const;
    std::string Utf16WithoutBom() const;
    int64_t MemorySize() const;
    bool IsLoaded() const { return IsSucceed && !HasOption(OPTION_SAVE_ONLY); }  // and not only on the device
    const WWWFile::Location* Location() const;  // the one that had it; before that, the first; null for the device
    const std::string& Url() const;             // its address, empty for none

    void Cancel();  // for all
};

// What one load gives to who asked for it. The file stays in memory while any copy is held; letting go does not stop
// the load. Copies may be let go on any thread, all else is for the main one.
class Result {
public:
    Result(std::shared_ptr<struct Handle> handle = {}) : handle_(std::move(handle)) {}
    explicit operator bool() const { return handle_ != nullptr; }
    const Data* operator->() const;
    const Data& Value() const { return *operator->(); }

    void Cancel() const;  // no callback any more; and no load, if nobody else wants it
    bool IsNotCanceled() const;
    void Close() const;  // lets the file go out of memory at once, whoever holds a copy
    friend bool operator==(const Result&, const Result&) = default;

    Handle* handle() const { return handle_.get(); }

private:
    std::shared_ptr<Handle> handle_;
};
using OnResultCallback = std::function<void(const Result&)>;  // once, unless the load is cancelled; maybe at once

// `ramKey` is that in memory, empty for none; so are `filePath` and `locations`.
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
                                        OnResultCallback callback = {});  // its address is the key
Result LoadFrom_Ram(const std::string& ramKey, OnResultCallback callback = {});

void Update();     // once a frame, but not during play: tells who waited, and frees what was let go
void StopTasks();  // cancels all loads
void Clear();      // and forgets what nobody holds
void Terminate();  // or all that is in memory

int GetLoadWaitCount();                              // loads that have not ended
int GetRamCacheRefCount(const std::string& ramKey);  // -1 if it is not in memory
bool RemoveRamCache(const std::string& ramKey);
void RemoveRamCacheAll();
void RemoveUnusedRamCacheAll();

}
