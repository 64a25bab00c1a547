#pragma once
#include "engine_ext/remote/www_file.h"

namespace velmorine {

// Waits until several files have loaded or failed to load. Destroying this object drops the callback, but the files
// keep loading.
class WWWFileWaiting final : public Object {
public:
    using OnDoneCallback = std::function<void(WWWFileWaiting&)>;
    // Called when all files have loaded or failed. Also called if Cancel() or Clear() ends the wait early, unless
    // Start() begins a new wait first. If there is nothing to wait for, Start() calls it immediately.
    OnDoneCallback Callback;
    bool IsPaused = false;

    ~WWWFileWaiting();
    void Add(WWWFile::Result load);  // ignores an empty result
    void Start();
    void Cancel();  // cancels the remaining requests and ends the wait
    void Clear();   // forgets the files without cancelling their requests, and ends the wait

    int Count() const { return totalCount_; }
    int DoneCount() const { return doneCount_; }
    bool IsDone() const { return totalCount_ == doneCount_; }
    bool IsUpdating() const { return isUpdating_; }
    bool IsCanceled() const { return isCanceled_; }  // whether Cancel() was called since the last Start()
    float Progress() const { return progress_; }     // from 0 to 1

private:
    host::Routine WaitForLoads();
    void UpdateProgress();

    std::vector<WWWFile::Result> pendingLoads_;
    int totalCount_ = 0, doneCount_ = 0;
    bool isUpdating_ = false, isCanceled_ = false;
    float progress_ = 1;
    Ref<host::Job> task_;
};

}
