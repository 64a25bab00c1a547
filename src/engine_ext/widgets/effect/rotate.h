/*
 * Imitates a turn by scaling the object's width with the cosine of an angle that grows by 100
 * degrees per second.
 */
#pragma once
#include "host/object/scene_object.h"
#include "host/time/clock.h"

#include <numbers>

namespace velmorine {

// Makes its object appear to turn around its vertical axis.
class Rotate : public host::Component {
public:
    void OnStarted() override { initialScaleX_ = object().box.scale.x; }
    void Update() override {
        // From 90 to 270 degrees the cosine is negative, which mirrors the object.
        angle_ = std::fmod(angle_ + host::Clock::delta * 100, 360.0);
        object().box.scale.x = initialScaleX_ * std::cos(angle_ * std::numbers::pi / 180);
    }

private:
    float initialScaleX_ = 1;
    double angle_ = 0;
};

}
