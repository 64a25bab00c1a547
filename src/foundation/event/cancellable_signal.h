#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <string>

namespace velmorine {

// Cancels a long task. The caller and the task hold copies of the same signal; the task checks `IsCanceled` after each
// step and returns silently if it is true. A signal without a condition is only cancelled by `Cancel`.
class CancellableSignal {
public:
    using BooleanFunction = std::function<bool()>;
    explicit CancellableSignal(BooleanFunction func = {}, std::string comment = {})
        : state_(std::make_shared<State>(std::move(func), std::move(comment))) {}

    // Evaluates the condition on the calling thread.
    bool IsCanceled() const { return state_->forceCancel || (state_->func && state_->func()); }
    void Cancel() const { state_->forceCancel = true; }
    void Reset() const { state_->forceCancel = false; }  // the condition still applies
    const std::string& ToString() const { return state_->comment; }

private:
    struct State {
        State(BooleanFunction func, std::string comment) : func(std::move(func)), comment(std::move(comment)) {}
        const BooleanFunction func;
        const std::string comment;
        std::atomic<bool> forceCancel = false;  // read by worker threads
    };
    std::shared_ptr<State> state_;
};

}
