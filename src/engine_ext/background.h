#pragma once
#include "host/task/runner.h"
#include "host/web/web_request.h"

#include <future>

namespace velmorine {

// Work that would take too much of a frame, on a thread of its own. It shares nothing with the main thread:
//     auto picture = co_await Background([bytes] { return Decode(bytes); });
// What the routine awaits is waited for if the routine ends first.
template <class Work> class Background final : public host::Wait {
public:
    explicit Background(Work work) : result_(std::async(std::launch::async, std::move(work))) {}
    bool await_ready() { return Over(); }
    bool Over() override {
        const double soon = 0.0002;  // little work needs no further frame
        return result_.wait_for(std::chrono::duration<double>(std::max(soon, host::Web::patience))) ==
               std::future_status::ready;
    }
    auto await_resume() { return result_.get(); }

private:
    std::future<std::invoke_result_t<Work>> result_;
};

}
