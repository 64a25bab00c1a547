#pragma once
#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace velmorine::host {

// A thread pool for work that consists of many similar parts. The calling thread takes part in it.
class Crew {
public:
    Crew();
    ~Crew();
    void Do(int count, const std::function<void(int part)>& work);  // returns when all parts are done

private:
    void Help();
    void Take();  // works on parts until none are left

    std::mutex lock_;
    std::condition_variable begins_, ends_;
    const std::function<void(int)>* work_ = nullptr;
    std::atomic<int> next_ = 0;
    int count_ = 0, busy_ = 0, wanted_ = 0;
    bool stop_ = false;
    std::vector<std::thread> threads_;
};

}
