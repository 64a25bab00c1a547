#pragma once
#include "foundation/time/date_time.h"
#include "host/object/scene_object.h"

#include <functional>
#include <string>

namespace velmorine {

// Tells on the text beside it how long an offer still lasts, and says once that it is over. It is set anew with each
// offer that its place shows, and then only that one counts.
class Countdown : public host::Component {
public:
    using Text = std::function<std::string(Ticks left)>;
    static std::string OfStore(Ticks left);  // in its two largest units

    void Run(DateTime end, std::function<void()> over = {}, Text text = &OfStore);
    void Stop() { over_ = {}, text_ = {}; }
    void Update() override;
    static void Fields(auto& f) { Component::Fields(f); }

private:
    Ticks ShowLeft();
    DateTime end_;
    std::function<void()> over_;
    Text text_;
};

}
