#pragma once
#include "host/task/waits.h"

namespace velmorine {

// While this object exists, dropping the callback of an `Answer` cancels the coroutine that awaits the `Answer`.
// Otherwise, the coroutine would continue with a default value, such as false.
class CancelDroppedCallbacks {
public:
    CancelDroppedCallbacks() { ++count_; }
    CancelDroppedCallbacks(const CancelDroppedCallbacks&) = delete;
    ~CancelDroppedCallbacks() { --count_; }
    static bool IsActive() { return count_ > 0; }

private:
    static inline int count_ = 0;
};

// Holds a callback and calls it at most once. Further calls do nothing.
template <class... A> class OneShot {
public:
    using Callback = std::function<void(A...)>;
    OneShot() = default;
    OneShot(Callback callback) : callback_(std::move(callback)) {}
    explicit operator bool() const { return bool(callback_); }
    void operator()(A... arguments) {
        if (const Callback callback = std::exchange(callback_, {})) callback(std::forward<A>(arguments)...);
    }
    void Drop() { std::exchange(callback_, {}); }

private:
    Callback callback_;
};

// Lets a coroutine wait for a callback, such as that of SceneControl::OpenScene():
//     Answer<bool> isOpened;
//     SceneControl::OpenScene(scene, [setDone = isOpened.MakeCallback()] { setDone(true); });
//     co_await isOpened;
template <class T> class Answer final : public host::Wait {
public:
    auto MakeCallback() const {
        return [pendingResult = std::make_shared<PendingResult>(result_)](T value) {
            if (!*pendingResult->result) *pendingResult->result = std::move(value);
        };
    }

    bool await_ready() const { return result_->has_value(); }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> routine) {
        job_ = routine.promise().job;
        Wait::await_suspend(routine);
    }
    bool IsOver() override {
        if (result_->has_value()) return true;
        if (result_.use_count() > 1) return false;
        const CancelDroppedCallbacks guard;
        job_->Stop();  // destroys the coroutine, including this object, so don't access its members after this
        return false;
    }
    T await_resume() { return std::move(**result_); }

private:
    using SharedResult = std::shared_ptr<std::optional<T>>;
    // Shared by all copies of the callback. If they are destroyed without ever being called, the coroutine continues
    // with a default value or, if CancelDroppedCallbacks is active, is cancelled.
    struct PendingResult {
        explicit PendingResult(SharedResult sharedResult) : result(std::move(sharedResult)) {}
        ~PendingResult() {
            if (!*result && !CancelDroppedCallbacks::IsActive()) result->emplace();
        }
        SharedResult result;
    };
    SharedResult result_ = std::make_shared<std::optional<T>>();
    host::Job* job_ = nullptr;
};

// Returns an Answer that already has a value, as in `return ReadyAnswer(int(ResponseCode::OK))`.
template <class T> Answer<T> ReadyAnswer(T value) {
    Answer<T> answer;
    answer.MakeCallback()(std::move(value));
    return answer;
}

}
