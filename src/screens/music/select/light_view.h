/*
 * Cross-fades between two images, one change at a time. FadeTo() only stores the request, and
 * Update() starts it once the running fade is over, so of several requests made during a fade only
 * the last is shown.
 */
#pragma once
#include "host/canvas/image.h"
#include "shell/view.h"

namespace velmorine {

// Fills the background with a blurred album cover and cross-fades when the album changes.
class LightView : public View {
public:
    void FadeTo(std::shared_ptr<host::Texture> texture) { pendingTexture_ = std::move(texture); }
    void Update() override {
        if (!pendingTexture_ || pendingTexture_ == front->texture || host::Clock::realTime < fadeEndTime_) return;
        // The old picture moves to the back, so it remains visible while the new one fades in.
        back->texture = std::exchange(front->texture, pendingTexture_);
        front->CrossFadeAlpha(0), front->CrossFadeAlpha(1, kFadeSeconds);
        fadeEndTime_ = host::Clock::realTime + kFadeSeconds;
    }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("front", &LightView::front), visit("back", &LightView::back);
    }

private:
    static constexpr float kFadeSeconds = 0.4f;
    Ref<host::RawImage> front, back;
    std::shared_ptr<host::Texture> pendingTexture_;
    double fadeEndTime_ = 0;
};

}
