#pragma once
#include "host/device/device.h"
#include "host/object/scene_object.h"

namespace velmorine {

// Sets the size of its object to 1386 × 640 units, or more if the window has a wider aspect ratio.
class ScreenRatioAdjustment : public host::Component {
public:
    void OnStarted() override { Update(); }
    void Update() override {
        const host::Vec2 designSize{1386, 640}, screenSize = host::Device::frameSize;
        object().box.size = designSize * std::max(1.f, screenSize.x / screenSize.y / (designSize.x / designSize.y));
    }
};

}
