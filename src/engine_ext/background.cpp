/*
 * Runs queued tasks in order on one thread, which starts with the first call. Callers only add to
 * the queue under the lock; the thread takes a task out and runs it unlocked, so tasks can add
 * others.
 */
#include "engine_ext/background.h"

#include <condition_variable>
#include <deque>
#include <thread>

namespace velmorine {
namespace {

class SharedThread {
public:
    ~SharedThread() {
        // The empty task goes last, so tasks queued earlier still run before join() returns.
        AddTask({});
        thread_.join();
    }
    void AddTask(std::function<void()> task) {
        {
            const std::lock_guard lock(mutex_);
            tasks_.push_back(std::move(task));
        }
        taskAdded_.notify_one();
    }

private:
    std::function<void()> WaitForNextTask() {
        std::unique_lock lock(mutex_);
        taskAdded_.wait(lock, [this] { return !tasks_.empty(); });
        auto task = std::move(tasks_.front());
        tasks_.pop_front();
        return task;
    }

    std::mutex mutex_;
    std::condition_variable taskAdded_;
    std::deque<std::function<void()>> tasks_;  // an empty function tells the thread to exit
    // Must stay the last member: the thread uses the others at once, so they have to be
    // constructed first.
    std::thread thread_{[this] {
        while (const auto task = WaitForNextTask()) task();
    }};
};

}

void RunOnSharedThread(std::function<void()> task) {
    static SharedThread sharedThread;
    sharedThread.AddTask(std::move(task));
}

}
