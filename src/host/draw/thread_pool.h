#pragma once
#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace velmorine::host {

// Spreads work that consists of many similar parts across up to eight processor cores.
class ThreadPool {
public:
    ThreadPool();
    ~ThreadPool();
    void Run(int partCount, const std::function<void(int part)>& work);  // returns when all parts are done

private:
    void RunWorker();
    void RunParts();  // runs parts until none are left

    std::mutex mutex_;
    std::condition_variable workStarted_, workFinished_;
    const std::function<void(int)>* work_ = nullptr;
    std::atomic<int> nextPart_ = 0;
    int partCount_ = 0, busyWorkers_ = 0, workersToStart_ = 0;
    bool isStopping_ = false;
    std::vector<std::thread> threads_;
};

}
