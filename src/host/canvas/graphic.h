#pragma once
#include "host/canvas/ease.h"
#include "host/canvas/sized.h"

namespace velmorine::host {

// Base class for visible components, such as images and texts.
class Graphic : public SizedComponent {
public:
    Color color;
    std::shared_ptr<Material> material;  // shader and textures for special effects; null to draw normally
    bool additive = false;
    // Whether this graphic catches touches, so that they don't reach the objects below. They go to the nearest
    // Touchable on this object or its ancestors, if there is one.
    bool catchesTouches = false;

    // Fades to a tint, which is multiplied by `color`. The fade runs in real time, ignoring the game's time scale.
    void CrossFade(Color to, float seconds = 0);
    void CrossFadeAlpha(float to, float seconds = 0);
    Color fadeTint() const;

    virtual Vec2 NativeSize() { return object().box.size; }
    void SetNativeSize() { object().box.size = NativeSize(); }

    void Draw(DrawContext& context) override;  // overrides must call this first
    static void VisitFields(auto& visit) {
        SizedComponent::VisitFields(visit), visit("color", &Graphic::color), visit("additive", &Graphic::additive),
            visit("touch", &Graphic::catchesTouches);
    }

protected:
    Color Tint() const { return fade_.endTime < 0 && fade_.to == Color{} ? color : Multiply(color, fadeTint()); }
    Paint GetPaint() const { return {material.get(), additive}; }

private:
    static Color Multiply(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
    struct {
        Color from, to;
        float seconds = 0;
        double endTime = -1;  // a value of Clock::realTime
    } fade_;
};

}
