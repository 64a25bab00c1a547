#include "engine_ext/widgets/button_click_effect.h"

namespace velmorine {

void ButtonClickEffect::OnEnabled() { effectImage->CrossFadeAlpha(0); }

void ButtonClickEffect::OnClick(const host::Pointer&) {
    effectImage->CrossFadeAlpha(alphaValue, fadeInTime);
    Start(Fade(fadeOutTime, [this] { effectImage->CrossFadeAlpha(0); }));
}

host::Routine ButtonClickEffect::Fade(float time, std::function<void()> resultCallback) {
    if (time > 0) fadeTime_ = 0;  // a call that doesn't wait must not restart the timer
    for (; fadeTime_ < time; fadeTime_ += host::Clock::realDelta) co_await host::NextFrame();
    if (resultCallback) resultCallback();
}

}
