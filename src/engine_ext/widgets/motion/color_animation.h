#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/graphic.h"
#include "host/clips/clips.h"

namespace velmorine {

// Gives the colour of one graphic, which a clip moves, to others.
class ColorAnimation : public ManagedComponent {
public:
    Ref<host::Graphic> graphic;
    std::vector<Ref<host::Graphic>> colorFollowers;
    bool alphaOnly = false;
    bool isAutoUpdate = true;          // whenever the colour changes
    Ref<host::Clips> dependAnimation;  // not in the frame in which this one stops

    host::Color Color() const { return graphic ? graphic->color : host::Color{0, 0, 0, 1}; }
    void ForceSetColor(host::Color color);
    void UpdateColor();

    void Enabled() override { UpdateColor(); }
    void LateUpdate() override;
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("graphic", &ColorAnimation::graphic);
        f("colorFollowers", &ColorAnimation::colorFollowers), f("alphaOnly", &ColorAnimation::alphaOnly);
        f("isAutoUpdate", &ColorAnimation::isAutoUpdate), f("dependAnimation", &ColorAnimation::dependAnimation, true);
    }

private:
    void SetColor(host::Graphic* graphic, host::Color color) const;
    host::Color prevColor_;
    bool wasPlaying_ = true;
};

}
