#pragma once
#include "host/device/device.h"
#include "host/object/scene_object.h"

namespace velmorine {

// Keeps an image at 1386 × 640 units. If the screen is wider, enlarges the image to fit its width.
class ScreenRatioAdjustment : public host::Component {
public:
    void OnStarted() override { Update(); }
    void Update() override {
        const host::Vec2 designSize{1386, 640}, screenSize = host::Device::frameSize;
        object().box.size = designSize * std::max(1.f, screenSize.x / screenSize.y / (designSize.x / designSize.y));
    }
};

}
