#include "engine_ext/background.h"

#include <condition_variable>
#include <deque>
#include <thread>

namespace velmorine {
namespace {

class Turns {
public:
    ~Turns() {
        Add({});
        thread_.join();
    }
    void Add(std::function<void()> work) {
        {
            const std::lock_guard lock(sync_);
            waiting_.push_back(std::move(work));
        }
        news_.notify_one();
    }

private:
    std::function<void()> Next() {
        std::unique_lock lock(sync_);
        news_.wait(lock, [this] { return !waiting_.empty(); });
        auto next = std::move(waiting_.front());
        waiting_.pop_front();
        return next;
    }

    std::mutex sync_;
    std::condition_variable news_;
    std::deque<std::function<void()>> waiting_;  // an empty function ends the thread
    std::thread thread_{[this] {
        while (const auto work = Next()) work();
    }};
};

}

void DoInTurn(std::function<void()> work) {
    static Turns turns;
    turns.Add(std::move(work));
}

}
