#include "engine_ext/widgets/button_click_effect.h"

namespace velmorine {

void ButtonClickEffect::Enabled() { effectImage->CrossFadeAlpha(0); }

void ButtonClickEffect::OnClick(const host::Pointer&) {
    effectImage->CrossFadeAlpha(alphaValue, fadeInTime);
    Start(Fade());
}

host::Routine ButtonClickEffect::Fade() {
    // Clicks share the count: the last one starts it anew for all.
    for (fadeTime_ = 0; fadeTime_ < fadeOutTime; fadeTime_ += host::Clock::realDelta) co_await host::NextFrame();
    effectImage->CrossFadeAlpha(0);
}

}
