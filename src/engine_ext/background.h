#pragma once
#include "host/task/runner.h"
#include "host/web/web_request.h"

#include <functional>
#include <future>
#include <memory>

namespace velmorine {

void RunOnSharedThread(std::function<void()> task);  // runs tasks one at a time, in the order they were added

// Runs slow work on another thread to keep the frame rate steady. The work must not access data that the main thread
// may change at the same time.
//     auto picture = co_await Background([bytes] { return Decode(bytes); });
// By default, each call starts its own thread. If `usesSharedThread` is true, the work runs on a shared thread instead,
// one task at a time. Cancelling the coroutine blocks until the work has finished.
template <class Work> class Background final : public host::Wait {
public:
    using Result = std::invoke_result_t<Work>;

    explicit Background(Work work, bool usesSharedThread = false) {
        if (!usesSharedThread) {
            result_ = std::async(std::launch::async, std::move(work));
            return;
        }
        auto task = std::make_shared<std::packaged_task<Result()>>(std::move(work));
        result_ = task->get_future();
        RunOnSharedThread([task] { (*task)(); });
    }
    Background(Background&&) = default;
    ~Background() {
        if (result_.valid()) result_.wait();
    }
    bool await_ready() { return IsOver(); }
    bool IsOver() override {
        return result_.wait_for(std::chrono::duration<double>(host::Web::maxWait)) != std::future_status::timeout;
    }
    auto await_resume() { return result_.get(); }

private:
    std::future<Result> result_;
};

}
