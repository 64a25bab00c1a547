#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <string>

namespace velmorine {

// A cancellation token for long tasks. The caller and the task hold copies that share their state, and the task polls
// `IsCanceled`. If `func` is set, the task is also cancelled as soon as this function returns true.
class CancellableSignal {
public:
    using BooleanFunction = std::function<bool()>;
    explicit CancellableSignal(BooleanFunction func = {}, std::string comment = {})
        : state_(std::make_shared<State>(std::move(func), std::move(comment))) {}

    // Calls the condition function on the current thread.
    bool IsCanceled() const { return state_->forceCancel || (state_->func && state_->func()); }
    void Cancel() const { state_->forceCancel = true; }
    void Reset() const { state_->forceCancel = false; }  // only undoes Cancel(); the condition still applies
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
