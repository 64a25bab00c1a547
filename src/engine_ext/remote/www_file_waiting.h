#pragma once
#include "engine_ext/remote/www_file.h"

namespace velmorine {

// Waits for several loads together. Failed loads count as done, so check each result. If this object is destroyed, the
// loads continue, but the callback isn't called.
class WWWFileWaiting final : public Object {
public:
    using OnDoneCallback = std::function<void(WWWFileWaiting&)>;
    // Called once for each Start, at the end of a frame, or immediately if there are no loads.
    OnDoneCallback Callback;
    bool IsPaused = false;

    ~WWWFileWaiting();
    void Add(WWWFile::Result load);  // ignores an empty result
    void Start();
    void Cancel();  // cancels all loads; the callback is still called
    void Clear();   // stops waiting, but the loads continue; the callback is still called

    int Count() const { return count_; }
    int DoneCount() const { return doneCount_; }
    bool IsDone() const { return count_ == doneCount_; }
    bool IsUpdating() const { return isUpdating_; }
    bool IsCanceled() const { return isCanceled_; }  // IsDone() is then true as well
    float Progress() const { return progress_; }     // loads without OPTION_PROGRESS only count when they are done

private:
    host::Routine WaitForLoads();
    void UpdateProgress();

    std::vector<WWWFile::Result> waitList_;
    int count_ = 0, doneCount_ = 0;
    bool isUpdating_ = false, isCanceled_ = false;
    float progress_ = 1;
    Ref<host::Job> task_;
};

}
