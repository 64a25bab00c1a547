#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Measures the real time between updates, ignoring the game's time scale. Rounds each step to whole milliseconds and
// carries over the remainder.
class IgnoreTimeScale : public host::Component {
public:
    float UpdateRealTimeDelta();  // seconds since the last call, or roughly since being enabled
    float realTimeDelta() const { return mTimeDelta_; }

    void OnEnabled() override;
    void OnEnabledChanged() override;

private:
    // Clock::realTime when the current step began (-1 at first), and the remainder carried over.
    double mTimeStart_ = -1, mActual_ = 0;
    float mTimeDelta_ = 0;
};

}
