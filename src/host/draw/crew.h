#pragma once
#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace velmorine::host {

// Threads that share a work of many like parts with who calls them, and sleep until the next.
class Crew {
public:
    Crew();
    ~Crew();
    void Do(int count, const std::function<void(int part)>& work);  // returns once all is done

private:
    void Help();
    void Take();  // parts, as long as there are any

    std::mutex lock_;
    std::condition_variable begins_, ends_;
    const std::function<void(int)>* work_ = nullptr;
    std::atomic<int> next_ = 0;
    int count_ = 0, busy_ = 0, wanted_ = 0;
    bool stop_ = false;
    std::vector<std::thread> threads_;
};

}
