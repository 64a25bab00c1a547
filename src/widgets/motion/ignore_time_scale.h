#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Measures its steps in real time, however fast the game's own goes: whole milliseconds, of which none is lost.
class IgnoreTimeScale : public host::Component {
public:
    float UpdateRealTimeDelta();                         // seconds since the last call, or since it was switched on
    float realTimeDelta() const { return mTimeDelta_; }  // what that gave

    void Enabled() override;
    void Switched() override;

private:
    double mTimeStart_ = -1, mActual_ = 0;  // Clock::real at the last call; what it has not given yet
    float mTimeDelta_ = 0;
};

}
