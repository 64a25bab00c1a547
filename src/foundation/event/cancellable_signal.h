#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <string>

namespace velmorine {

// How a long task learns that it should stop. Whoever starts the task keeps a copy; the task asks its own one after
// each step, and ends quietly once the answer is true. One that is made without a condition ends by `Cancel` alone.
class CancellableSignal {
public:
    using BooleanFunction = std::function<bool()>;
    explicit CancellableSignal(BooleanFunction func = {}, std::string comment = {})
        : state_(std::make_shared<State>(std::move(func), std::move(comment))) {}

    // Asks the condition anew each time, on the thread of the caller.
    bool IsCanceled() const { return state_->forceCancel || (state_->func && state_->func()); }
    void Cancel() const { state_->forceCancel = true; }
    void Reset() const { state_->forceCancel = false; }  // the condition still counts
    const std::string& ToString() const { return state_->comment; }

private:
    struct State {
        State(BooleanFunction func, std::string comment) : func(std::move(func)), comment(std::move(comment)) {}
        const BooleanFunction func;
        const std::string comment;
        std::atomic<bool> forceCancel = false;  // worker threads read it
    };
    std::shared_ptr<State> state_;
};

}
