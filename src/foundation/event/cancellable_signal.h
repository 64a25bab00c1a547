#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <string>

namespace velmorine {

// Cancels a task that regularly checks `IsCanceled`. All copies of a signal share its state. The optional `func` also
// cancels the task while it returns true.
class CancellableSignal {
public:
    using BooleanFunction = std::function<bool()>;
    explicit CancellableSignal(BooleanFunction func = {}, std::string comment = {})
        : state_(std::make_shared<State>(std::move(func), std::move(comment))) {}

    // May call `func` on the current thread.
    bool IsCanceled() const { return state_->forceCancel || (state_->func && state_->func()); }
    void Cancel() const { state_->forceCancel = true; }
    void Reset() const { state_->forceCancel = false; }  // undoes Cancel(), but `func` can still cancel the task
    const std::string& ToString() const { return state_->comment; }

private:
    struct State {
        State(BooleanFunction func, std::string comment) : func(std::move(func)), comment(std::move(comment)) {}
        const BooleanFunction func;
        const std::string comment;
        std::atomic<bool> forceCancel = false;  // atomic, because other threads read it
    };
    std::shared_ptr<State> state_;
};

}
