#pragma once
#include "host/canvas/image.h"
#include "host/canvas/touchable.h"

namespace velmorine {

// Flashes an image when the object is clicked.
class ButtonClickEffect : public host::Touchable {
public:
    Ref<host::Image> effectImage;
    float alphaValue = 1;
    // Seconds from the click until the image has faded in, and until it disappears.
    float fadeInTime = 0.08f, fadeOutTime = 0.2f;

    void OnEnabled() override;
    void OnClick(const host::Pointer&) override;
    static void VisitFields(auto& visit) {
        Touchable::VisitFields(visit), visit("effectImage", &ButtonClickEffect::effectImage);
        visit("alphaValue", &ButtonClickEffect::alphaValue), visit("fadeInTime", &ButtonClickEffect::fadeInTime);
        visit("fadeOutTime", &ButtonClickEffect::fadeOutTime);
    }

    // Waits for `time` seconds, then calls `resultCallback`. Overlapping calls share one timer, so they can end too
    // early or too late.
    host::Routine Fade(float time, std::function<void()> resultCallback);

private:
    float fadeTime_ = 0;
};

}
