#pragma once
#include "host/canvas/image.h"
#include "host/canvas/touchable.h"

namespace velmorine {

// An image that flashes when its object is clicked.
class ButtonClickEffect : public host::Touchable {
public:
    Ref<host::Image> effectImage;
    float alphaValue = 1;
    float fadeInTime = 0.08f, fadeOutTime = 0.2f;  // seconds; the image disappears `fadeOutTime` after the click

    void Enabled() override;
    void OnClick(const host::Pointer&) override;
    static void Fields(auto& f) {
        Touchable::Fields(f), f("effectImage", &ButtonClickEffect::effectImage);
        f("alphaValue", &ButtonClickEffect::alphaValue), f("fadeInTime", &ButtonClickEffect::fadeInTime);
        f("fadeOutTime", &ButtonClickEffect::fadeOutTime);
    }

    // Waits for `time` seconds, then calls `resultCallback`. All clicks share one timer, which each click restarts.
    host::Routine Fade(float time, std::function<void()> resultCallback);

private:
    float fadeTime_ = 0;
};

}
