/*
 * Runs a batch of numbered tasks on the calling thread and on workers that sleep between batches.
 * Run() publishes the batch under the mutex, wakes some workers and joins in; all of them draw
 * task indices from one atomic counter. It waits for the workers it counted on before returning,
 * because they reach the caller's function through a pointer.
 */
#include "host/draw/thread_pool.h"

#include <algorithm>

namespace velmorine::host {

ThreadPool::ThreadPool() {
    const int coreCount = std::clamp<int>(std::thread::hardware_concurrency(), 1, 8);
    // Starts at 1 because the caller of Run() also works: 8 cores give 7 workers.
    for (int i = 1; i < coreCount; ++i) threads_.emplace_back(&ThreadPool::RunWorker, this);
}

ThreadPool::~ThreadPool() {
    {
        std::lock_guard lock(mutex_);
        // Without the mutex, a worker between checking its condition and falling asleep could miss
        // the notification, and join() would never return.
        isStopping_ = true;
    }
    workStarted_.notify_all();
    for (auto& thread : threads_) thread.join();
}

void ThreadPool::RunTasks() {
    for (int taskIndex; (taskIndex = nextTaskIndex_++) < taskCount_;) (*runTask_)(taskIndex);
}

void ThreadPool::Run(int taskCount, const std::function<void(int)>& runTask) {
    // Waking up a thread takes time, so this wakes up only one for every eight tasks.
    const int workerCount = std::min<int>(threads_.size(), taskCount / 8);
    {
        std::lock_guard lock(mutex_);
        runTask_ = &runTask, taskCount_ = taskCount, nextTaskIndex_ = 0,
        unstartedWorkerCount_ = unfinishedWorkerCount_ = workerCount;
    }
    for (int i = 0; i < workerCount; ++i) workStarted_.notify_one();
    RunTasks();
    std::unique_lock lock(mutex_);
    workFinished_.wait(lock, [&] { return unfinishedWorkerCount_ == 0; });
}

void ThreadPool::RunWorker() {
    std::unique_lock lock(mutex_);
    for (;;) {
        workStarted_.wait(lock, [&] { return isStopping_ || unstartedWorkerCount_ > 0; });
        if (isStopping_) return;
        // Claims one of the batch's places, so a worker that wakes up without a free place goes
        // back to sleep.
        --unstartedWorkerCount_;
        lock.unlock();
        RunTasks();
        lock.lock();
        if (--unfinishedWorkerCount_ == 0) workFinished_.notify_one();
    }
}

}
