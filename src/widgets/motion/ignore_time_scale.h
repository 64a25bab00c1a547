#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Measures the real time between updates, ignoring the game's time scale. Each step is rounded to whole milliseconds,
// and the remainder is carried over.
class IgnoreTimeScale : public host::Component {
public:
    float UpdateRealTimeDelta();                         // seconds since the last call, or since being enabled
    float realTimeDelta() const { return mTimeDelta_; }  // last result of UpdateRealTimeDelta()

    void OnEnabled() override;
    void OnEnabledChanged() override;

private:
    double mTimeStart_ = -1, mActual_ = 0;  // Clock::real at the last call (-1 if none), and the time carried over
    float mTimeDelta_ = 0;
};

}
