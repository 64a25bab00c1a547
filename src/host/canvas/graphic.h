#pragma once
#include "host/canvas/ease.h"
#include "host/canvas/sized.h"

namespace velmorine::host {

// Anything that is seen.
class Graphic : public Sized {
public:
    Color color;
    std::shared_ptr<Material> material;  // none: a plain picture
    bool additive = false;
    // A finger reaches it, for the nearest Touchable from its object up. Without one it only covers what lies below.
    bool touch = false;

    // A second tint over the colour, for fades. They run in unscaled time.
    void CrossFade(Color to, float seconds = 0);
    void CrossFadeAlpha(float to, float seconds = 0);
    Color fade() const;  // as it is now

    virtual Vec2 NativeSize() { return object().box.size; }
    void SetNativeSize() { object().box.size = NativeSize(); }

    void Draw(Place& place) override;  // first in the own one of those who derive from it
    static void Fields(auto& f) {
        Sized::Fields(f), f("color", &Graphic::color), f("additive", &Graphic::additive), f("touch", &Graphic::touch);
    }

protected:
    Color Tint() const { return fade_.until < 0 && fade_.to == Color{} ? color : Mixed(color, fade()); }
    Paint Brush() const { return {material.get(), additive}; }

private:
    static Color Mixed(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
    struct {
        Color from, to;
        float seconds = 0;
        double until = -1;  // Clock::real
    } fade_;
};

}
