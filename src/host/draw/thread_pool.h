#pragma once
#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace velmorine::host {

// Spreads many similar tasks across up to eight processor cores.
class ThreadPool {
public:
    ThreadPool();
    ~ThreadPool();
    void Run(int taskCount, const std::function<void(int taskIndex)>& runTask);  // returns when all tasks are done

private:
    void RunWorker();
    void RunTasks();  // runs tasks until none are left

    std::mutex mutex_;
    std::condition_variable workStarted_, workFinished_;
    const std::function<void(int)>* runTask_ = nullptr;
    std::atomic<int> nextTaskIndex_ = 0;
    int taskCount_ = 0, unfinishedWorkerCount_ = 0, unstartedWorkerCount_ = 0;
    bool isStopping_ = false;
    std::vector<std::thread> threads_;
};

}
