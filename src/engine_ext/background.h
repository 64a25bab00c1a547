#pragma once
#include "host/task/runner.h"
#include "host/web/web_request.h"

#include <functional>
#include <future>
#include <memory>

namespace velmorine {

void DoInTurn(std::function<void()> work);  // on a thread that is there for all of it

// Work that would take too much of a frame, beside the main thread, with which it shares nothing:
//     auto picture = co_await Background([bytes] { return Decode(bytes); });
// If the routine ends first, it still waits for this. Each has a thread of its own, except for what `isLittle`: all of
// that is done on one thread, in turn, which is there already.
template <class Work> class Background final : public host::Wait {
public:
    using Result = std::invoke_result_t<Work>;

    explicit Background(Work work, bool isLittle = false) {
        if (!isLittle) {
            result_ = std::async(std::launch::async, std::move(work));
            return;
        }
        auto task = std::make_shared<std::packaged_task<Result()>>(std::move(work));
        result_ = task->get_future();
        DoInTurn([task] { (*task)(); });
    }
    Background(Background&&) = default;
    ~Background() {
        if (result_.valid()) result_.wait();
    }
    bool await_ready() { return Over(); }
    bool Over() override {
        return result_.wait_for(std::chrono::duration<double>(host::Web::patience)) != std::future_status::timeout;
    }
    auto await_resume() { return result_.get(); }

private:
    std::future<Result> result_;
};

}
