#pragma once
#include "widgets/widget.h"

namespace velmorine {

// Gives its colour to a widget and to others that go with it. If somebody else colours the widget, it takes that over.
class UISpriteColor : public host::Component {
public:
    host::Color Color;
    float ForceAlpha = 1;      // times the alpha
    bool IsAlphaOnly = false;  // the widgets keep their own colours
    Ref<UIWidget> Widget;      // its own object's, if there is none
    std::vector<Ref<UIWidget>> AdditionalWidgets;

    host::Color FinalColor() const { return {Color.r, Color.g, Color.b, Color.a * ForceAlpha}; }
    void ForceUpdate(host::Color color);  // at once
    void ForceUpdateAlpha(float alpha);
    host::Color Initial() const { return initial_; }

    UISpriteColor() { order = 10; }  // after what animates it
    void Created() override;
    void LateUpdate() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("Color", &UISpriteColor::Color), f("ForceAlpha", &UISpriteColor::ForceAlpha);
        f("IsAlphaOnly", &UISpriteColor::IsAlphaOnly), f("Widget", &UISpriteColor::Widget, true);
        f("AdditionalWidgets", &UISpriteColor::AdditionalWidgets, true);
    }

private:
    void Spread();
    host::Color last_, initial_;
};

// Gives one colour, or its alpha alone, to all widgets on and below some objects.
class UISpriteColorGroup : public host::Component {
public:
    std::vector<Ref<host::SceneObject>> Bases;  // its own object, if there are none
    std::vector<Ref<UIWidget>> Ignores;
    host::Color Color;
    bool AlphaOnly = false;
    bool AlphaHideAnim = false;  // alpha alone, and only downwards

    void Refresh();  // after widgets have come or gone
    void ForceUpdate(host::Color color);
    host::Color Initial() const { return initial_; }

    UISpriteColorGroup() { order = 10; }
    void Started() override;
    void LateUpdate() override;
    static void Fields(auto& f) {
        using T = UISpriteColorGroup;
        Component::Fields(f), f("Bases", &T::Bases, true), f("Ignores", &T::Ignores, true), f("Color", &T::Color);
        f("AlphaOnly", &T::AlphaOnly), f("AlphaHideAnim", &T::AlphaHideAnim);
    }

private:
    void FireUpdate();
    std::vector<Ref<UIWidget>> widgets_;
    host::Color last_, initial_;
};

}
