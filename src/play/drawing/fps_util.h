#pragma once
#include "widgets/hud/number.h"

namespace velmorine {

// A frame rate display for development. `High` shows the integer part, `Low` two decimals.
class FPSUtil : public host::Component {
public:
    Ref<UINumber> High, Low;
    void Set(float framesPerSecond) {
        const auto hundredths = static_cast<uint32_t>(framesPerSecond * 100 + 0.5f);
        High->SetValue(hundredths / 100), Low->SetValue(hundredths % 100);
    }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("High", &FPSUtil::High), visit("Low", &FPSUtil::Low);
    }
};

}
