#pragma once
#include "widgets/widget.h"

namespace velmorine {

// Applies `Color`, which animation clips can change, to `Widget` and `AdditionalWidgets`. If other code changes the
// colour of `Widget`, this component adopts the new colour.
class UISpriteColor : public host::Component {
public:
    host::Color Color;
    float ForceAlpha = 1;  // multiplied by the alpha of Color
    bool IsAlphaOnly = false;
    Ref<UIWidget> Widget;  // defaults to the widget on the same object
    std::vector<Ref<UIWidget>> AdditionalWidgets;

    host::Color FinalColor() const { return {Color.r, Color.g, Color.b, Color.a * ForceAlpha}; }
    void ForceUpdate(host::Color color);
    void ForceUpdateAlpha(float alpha);
    host::Color Initial() const { return initialColor_; }  // the colour from the layout

    UISpriteColor() { order = 10; }  // runs after animation clips
    void OnCreated() override;
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("Color", &UISpriteColor::Color),
            visit("ForceAlpha", &UISpriteColor::ForceAlpha);
        visit("IsAlphaOnly", &UISpriteColor::IsAlphaOnly), visit("Widget", &UISpriteColor::Widget, true);
        visit("AdditionalWidgets", &UISpriteColor::AdditionalWidgets, true);
    }

private:
    bool IsDifferent(host::Color left, host::Color right) const;
    void CopyColor(host::Color& target, host::Color color) const;
    void ApplyColor(host::Color color);
    void ApplyToAdditionalWidgets();
    host::Color lastColor_, initialColor_;
};

}
