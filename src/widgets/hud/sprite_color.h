#pragma once
#include "widgets/widget.h"

namespace velmorine {

// Gives its colour, which a clip may move, to a widget and to others that go with it. If somebody else has coloured the
// widget, it takes that over.
class UISpriteColor : public host::Component {
public:
    host::Color Color;
    float ForceAlpha = 1;      // times that of the colour
    bool IsAlphaOnly = false;  // the widgets keep the colours they have
    Ref<UIWidget> Widget;      // that of its own object, if none is named
    std::vector<Ref<UIWidget>> AdditionalWidgets;

    host::Color FinalColor() const { return {Color.r, Color.g, Color.b, Color.a * ForceAlpha}; }
    void ForceUpdate(host::Color color);  // at once
    void ForceUpdateAlpha(float alpha);
    host::Color Initial() const { return initial_; }  // that of the layout

    UISpriteColor() { order = 10; }  // after clips
    void Created() override;
    void LateUpdate() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("Color", &UISpriteColor::Color), f("ForceAlpha", &UISpriteColor::ForceAlpha);
        f("IsAlphaOnly", &UISpriteColor::IsAlphaOnly), f("Widget", &UISpriteColor::Widget, true);
        f("AdditionalWidgets", &UISpriteColor::AdditionalWidgets, true);
    }

private:
    bool Differs(host::Color a, host::Color b) const;
    void Give(host::Color& to, host::Color color) const;
    void Paint(host::Color color);
    void PaintAdditional();
    host::Color last_, initial_;
};

}
