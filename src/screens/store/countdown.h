#pragma once
#include "foundation/time/date_time.h"
#include "host/object/scene_object.h"

#include <functional>
#include <string>

namespace velmorine {

// Shows the time left until an offer ends, then calls `onExpired` once. Call Run() again to switch to another offer.
class Countdown : public host::Component {
public:
    using Formatter = std::function<std::string(Ticks timeLeft)>;
    static std::string FormatTimeLeft(Ticks timeLeft);  // in days and hours, hours and minutes, or minutes and seconds

    void Run(DateTime endTime, std::function<void()> onExpired = {}, Formatter formatTimeLeft = &FormatTimeLeft);
    void Stop() { onExpired_ = {}, formatTimeLeft_ = {}; }
    void Update() override;
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }

private:
    Ticks ShowTimeLeft();
    DateTime endTime_;
    std::function<void()> onExpired_;
    Formatter formatTimeLeft_;
};

}
