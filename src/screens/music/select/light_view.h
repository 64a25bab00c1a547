#pragma once
#include "host/canvas/image.h"
#include "shell/view.h"

namespace velmorine {

// Fills the background with a blurred album cover and cross-fades when the album changes.
class LightView : public View {
public:
    void FadeTo(std::shared_ptr<host::Texture> texture) { nextTexture_ = std::move(texture); }
    void Update() override {
        if (!nextTexture_ || nextTexture_ == front->texture || host::Clock::realTime < fadeEnd_) return;
        back->texture = std::exchange(front->texture, nextTexture_);
        front->CrossFadeAlpha(0), front->CrossFadeAlpha(1, kFadeSeconds);
        fadeEnd_ = host::Clock::realTime + kFadeSeconds;
    }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("front", &LightView::front), visit("back", &LightView::back);
    }

private:
    static constexpr float kFadeSeconds = 0.4f;
    Ref<host::RawImage> front, back;
    std::shared_ptr<host::Texture> nextTexture_;
    double fadeEnd_ = 0;
};

}
