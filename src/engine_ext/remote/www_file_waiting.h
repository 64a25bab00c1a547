#pragma once
#include "engine_ext/remote/www_file.h"

namespace velmorine {

// A batch of loads that is waited for together. A failed one counts as done; each result tells for itself. Whoever
// destroys the batch hears no more of it; the loads go on.
class WWWFileWaiting final : public Object {
public:
    using OnDoneCallback = std::function<void(WWWFileWaiting&)>;
    OnDoneCallback Callback;  // once for each start: at the end of a frame, or at once if there is nothing to wait for
    bool IsPaused = false;

    ~WWWFileWaiting();
    void Add(WWWFile::Result ret);  // none is passed over
    void Start();
    void Cancel();  // all loads; the callback still comes
    void Clear();   // lets them go on

    int Count() const { return count_; }
    int DoneCount() const { return doneCount_; }
    bool IsDone() const { return count_ == doneCount_; }
    bool IsUpdating() const { return isUpdating_; }
    bool IsCanceled() const { return isCanceled_; }  // so it is not done in truth
    float Progress() const { return progress_; }     // loads without OPTION_PROGRESS count only once they are done

private:
    host::Routine Watch();
    void Look();

    std::vector<WWWFile::Result> waitList_;
    int count_ = 0, doneCount_ = 0;
    bool isUpdating_ = false, isCanceled_ = false;
    float progress_ = 1;
    Ref<host::Job> task_;
};

}
