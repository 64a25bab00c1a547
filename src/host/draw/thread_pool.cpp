#include "host/draw/thread_pool.h"

#include <algorithm>

namespace velmorine::host {

ThreadPool::ThreadPool() {
    const int coreCount = std::clamp<int>(std::thread::hardware_concurrency(), 1, 8);
    for (int i = 1; i < coreCount; ++i) threads_.emplace_back(&ThreadPool::RunWorker, this);
}

ThreadPool::~ThreadPool() {
    {
        std::lock_guard lock(mutex_);
        isStopping_ = true;
    }
    workStarted_.notify_all();
    for (auto& thread : threads_) thread.join();
}

void ThreadPool::RunParts() {
    for (int part; (part = nextPart_++) < partCount_;) (*work_)(part);
}

void ThreadPool::Run(int partCount, const std::function<void(int)>& work) {
    // Waking up a thread takes time, so this wakes up only one for every eight parts.
    const int workerCount = std::min<int>(threads_.size(), partCount / 8);
    {
        std::lock_guard lock(mutex_);
        work_ = &work, partCount_ = partCount, nextPart_ = 0, workersToStart_ = busyWorkers_ = workerCount;
    }
    for (int i = 0; i < workerCount; ++i) workStarted_.notify_one();
    RunParts();
    std::unique_lock lock(mutex_);
    workFinished_.wait(lock, [&] { return busyWorkers_ == 0; });
}

void ThreadPool::RunWorker() {
    std::unique_lock lock(mutex_);
    for (;;) {
        workStarted_.wait(lock, [&] { return isStopping_ || workersToStart_ > 0; });
        if (isStopping_) return;
        --workersToStart_;
        lock.unlock();
        RunParts();
        lock.lock();
        if (--busyWorkers_ == 0) workFinished_.notify_one();
    }
}

}
