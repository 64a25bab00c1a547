#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/graphic.h"
#include "host/clips/clips.h"

namespace velmorine {

// Copies the colour of `graphic`, or only its opacity, to other graphics.
class ColorAnimation : public ManagedComponent {
public:
    Ref<host::Graphic> graphic;
    std::vector<Ref<host::Graphic>> colorFollowers;
    bool alphaOnly = false;
    bool isAutoUpdate = true;  // updates the followers whenever the colour changes
    // An optional animation. While it isn't playing, a colour change can reach `colorFollowers` a frame late.
    Ref<host::Clips> dependAnimation;

    host::Color Color() const { return graphic ? graphic->color : host::Color{0, 0, 0, 1}; }
    void ForceSetColor(host::Color color);
    void UpdateColor();

    void OnEnabled() override { UpdateColor(); }
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("graphic", &ColorAnimation::graphic);
        visit("colorFollowers", &ColorAnimation::colorFollowers), visit("alphaOnly", &ColorAnimation::alphaOnly);
        visit("isAutoUpdate", &ColorAnimation::isAutoUpdate),
            visit("dependAnimation", &ColorAnimation::dependAnimation, true);
    }

private:
    void SetColor(host::Graphic* graphic, host::Color color) const;
    host::Color prevColor_;
    bool wasPlaying_ = true;
};

}
