#pragma once
#include "host/task/runner.h"

#include <atomic>
#include <concepts>
#include <string>

namespace velmorine::host {

// Something that the desktop opens in another program, such as a page in the player's browser. Destroying this object
// doesn't stop that. Wait for it to find out whether it worked, which takes two seconds at most:
//     if (!co_await Device::OpenAddress(url)) …    // or check IsOver() each frame, and then convert it to bool
class Opening final : public Wait {
public:
    // For a result that is already known.
    explicit Opening(std::same_as<bool> auto isOpen) : state_(MakeStatus(isOpen ? Opened : Failed)) {}
    explicit Opening(const std::string& address);                 // has the desktop open the address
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
