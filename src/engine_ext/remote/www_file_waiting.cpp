#include "engine_ext/remote/www_file_waiting.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/task/waits.h"

namespace velmorine {

WWWFileWaiting::~WWWFileWaiting() { CoroutineTaskManager::RemoveTask(task_); }

void WWWFileWaiting::Add(WWWFile::Result load) {
    if (!load) return;
    pendingLoads_.push_back(std::move(load));
    totalCount_ = isUpdating_ ? totalCount_ + 1 : pendingLoads_.size();
}

void WWWFileWaiting::Start() {
    if (isUpdating_) return;
    // Stop the previous wait, in case it is still running.
    CoroutineTaskManager::RemoveTask(task_);
    totalCount_ = pendingLoads_.size(), doneCount_ = 0, isCanceled_ = false;
    isUpdating_ = totalCount_ > 0;
    progress_ = isUpdating_ ? 0 : 1;
    if (isUpdating_) task_ = CoroutineTaskManager::AddTask(WaitForLoads());
    else if (Callback) Callback(*this);
}

void WWWFileWaiting::Cancel() {
    for (auto& load : pendingLoads_) load.Cancel();
    Clear();
    isCanceled_ = true;
}

void WWWFileWaiting::Clear() {
    pendingLoads_.clear();
    isUpdating_ = false;
    totalCount_ = doneCount_ = 0, progress_ = 1;
}

host::Routine WWWFileWaiting::WaitForLoads() {
    for (; isUpdating_ && !IsDone(); co_await host::EndOfFrame())
        if (!IsPaused) UpdateProgress();
    isUpdating_ = false;
    if (const OnDoneCallback callback = Callback) callback(*this);
}

void WWWFileWaiting::UpdateProgress() {
    float runningProgress = 0;
    std::erase_if(pendingLoads_, [&](const WWWFile::Result& load) {
        if (!load->IsDone && load->HasOption(WWWFile::OPTION_PROGRESS)) runningProgress += load->Progress;
        doneCount_ += load->IsDone;
        return load->IsDone;
    });
    progress_ = (runningProgress + doneCount_) / totalCount_;
}

}
