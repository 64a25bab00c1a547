#pragma once
#include "host/task/runner.h"

#include <atomic>
#include <concepts>
#include <string>

namespace velmorine::host {

// A request to open something in another program, such as a web page in the browser. Await it to find out whether it
// succeeded, which takes up to two seconds: `if (!co_await Device::OpenUrl(url)) …`
class Opening final : public Wait {
public:
    // Creates a request whose result is already known.
    explicit Opening(std::same_as<bool> auto isOpen) : status_(MakeStatus(isOpen ? Opened : Failed)) {}
    explicit Opening(const std::string& url);
    // Returns true unless the request has failed, even while the result is unknown.
    explicit operator bool() const { return *status_ != Failed; }

    bool IsOver() override;
    bool await_ready() { return IsOver(); }
    bool await_resume() const { return bool(*this); }

private:
    enum Status { Pending, Opened, Failed };
    using SharedStatus = std::shared_ptr<std::atomic<Status>>;
    static SharedStatus MakeStatus(Status status) { return std::make_shared<std::atomic<Status>>(status); }
    SharedStatus status_;
    double deadline_ = 0;  // Clock::realTime after which the request counts as successful
};

}
