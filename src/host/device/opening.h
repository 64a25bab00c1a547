#pragma once
#include "host/task/runner.h"

#include <atomic>
#include <concepts>
#include <string>

namespace velmorine::host {

// Something that the desktop opens in a program of its own, such as a page in the player's browser. It goes on whether
// or not anybody keeps this. What comes of it is known a moment later, also where that program keeps running:
//     if (!co_await Device::OpenAddress(url)) …    // or ask Over() each frame, and then whether it is true
class Opening final : public Wait {
public:
    explicit Opening(std::same_as<bool> auto isOpen) : way_(Known(isOpen ? Opened : Failed)) {}  // known at once
    explicit Opening(const std::string& address);               // hands it to the desktop
    explicit operator bool() const { return *way_ != Failed; }  // as far as is known

    bool Over() override;
    bool await_ready() { return Over(); }
    bool await_resume() const { return bool(*this); }

private:
    enum Way { Trying, Opened, Failed };
    using State = std::shared_ptr<std::atomic<Way>>;
    static State Known(Way way) { return std::make_shared<std::atomic<Way>>(way); }
    State way_;
    double patience_ = 0;  // Clock::real
};

}
