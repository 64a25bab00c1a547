#pragma once
#include "engine_ext/remote/www_file.h"

namespace velmorine {

// Waits for several loads at once. Failed loads also count as done, so check each result. Destroying this object drops
// the callback, but the loads continue.
class WWWFileWaiting final : public Object {
public:
    using OnDoneCallback = std::function<void(WWWFileWaiting&)>;
    // Called once per Start: immediately if there are no loads, otherwise at the end of a frame.
    OnDoneCallback Callback;
    bool IsPaused = false;

    ~WWWFileWaiting();
    void Add(WWWFile::Result load);  // ignores an empty result
    void Start();
    void Cancel();  // cancels all loads, but still invokes the callback
    void Clear();   // stops waiting, but lets loads continue and still invokes the callback

    int Count() const { return count_; }
    int DoneCount() const { return doneCount_; }
    bool IsDone() const { return count_ == doneCount_; }
    bool IsUpdating() const { return isUpdating_; }
    bool IsCanceled() const { return isCanceled_; }  // if true, IsDone() is also true
    float Progress() const { return progress_; }     // loads without OPTION_PROGRESS only count once done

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
