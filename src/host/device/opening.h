#pragma once
#include "host/task/runner.h"

#include <atomic>
#include <concepts>
#include <string>

namespace velmorine::host {

// A request to open something in another program, such as a web page in the browser. Destroying this object doesn't
// cancel it. Await the object to find out whether the request succeeded, which takes two seconds at most:
//     if (!co_await Device::OpenAddress(url)) …    // or check IsOver() each frame, and then convert it to bool
class Opening final : public Wait {
public:
    // Creates an opening whose result is already known.
    explicit Opening(std::same_as<bool> auto isOpen) : state_(MakeStatus(isOpen ? Opened : Failed)) {}
    explicit Opening(const std::string& address);                 // asks the desktop to open the address
    explicit operator bool() const { return *state_ != Failed; }  // false only once it has failed

    bool IsOver() override;
    bool await_ready() { return IsOver(); }
    bool await_resume() const { return bool(*this); }

private:
    enum Status { Trying, Opened, Failed };
    using SharedStatus = std::shared_ptr<std::atomic<Status>>;
    static SharedStatus MakeStatus(Status status) { return std::make_shared<std::atomic<Status>>(status); }
    SharedStatus state_;
    double deadline_ = 0;  // on Clock::real
};

}
