#pragma once
#include "host/task/runner.h"

#include <atomic>
#include <concepts>
#include <string>

namespace velmorine::host {

// A request to open something in another program, such as a web page in the browser. Await it to find out whether it
// has failed: `if (!co_await Device::OpenUrl(url)) …`
class Opening final : public Wait {
public:
    // Creates a finished request with this result.
    explicit Opening(std::same_as<bool> auto isOpen) : status_(MakeStatus(isOpen ? Opened : Failed)) {}
    explicit Opening(const std::string& url);
    // Returns false only if the request has failed. A pending request counts as successful.
    explicit operator bool() const { return *status_ != Failed; }

    bool IsOver() override;
    bool await_ready() { return IsOver(); }
    bool await_resume() const { return bool(*this); }

private:
    enum Status { Pending, Opened, Failed };
    using SharedStatus = std::shared_ptr<std::atomic<Status>>;
    static SharedStatus MakeStatus(Status status) { return std::make_shared<std::atomic<Status>>(status); }
    SharedStatus status_;
    double deadline_ = 0;  // when to stop waiting for the result, in Clock::realTime
};

}
