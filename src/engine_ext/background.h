#pragma once
#include "host/task/runner.h"
#include "host/web/web_request.h"

#include <future>

namespace velmorine {

// Work that would take too much of a frame, on a thread of its own. It shares nothing with the main thread:
//     auto picture = co_await Background([bytes] { return Decode(bytes); });
// If the routine ends first, it still waits for this. `isLittle`: it is done at once after all, on the main thread.
template <class Work> class Background final : public host::Wait {
public:
    explicit Background(Work work, bool isLittle = false)
        : result_(std::async(isLittle ? std::launch::deferred : std::launch::async, std::move(work))) {}
    bool await_ready() { return Over(); }
    bool Over() override {
        return result_.wait_for(std::chrono::duration<double>(host::Web::patience)) != std::future_status::timeout;
    }
    auto await_resume() { return result_.get(); }

private:
    std::future<std::invoke_result_t<Work>> result_;
};

}
