#pragma once
#include "host/device/device.h"
#include "host/object/scene_object.h"

namespace velmorine {

// Keeps a picture of 1386 x 640 as large as that, or as wide as a screen that is wider still.
class ScreenRatioAdjustment : public host::Component {
public:
    void Started() override { Update(); }
    void Update() override {
        const host::Vec2 size{1386, 640}, screen = host::Device::screen;
        object().box.size = size * std::max(1.f, screen.x / screen.y / (size.x / size.y));
    }
};

}
