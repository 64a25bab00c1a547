#pragma once
#include "widgets/widget.h"

namespace velmorine {

// Gives one colour, which a clip may move, to all widgets on and below some objects.
class UISpriteColorGroup : public host::Component {
public:
    std::vector<Ref<host::SceneObject>> Bases;  // the first one is its own, if it is not named
    std::vector<Ref<UIWidget>> Ignores;
    host::Color Color;
    bool AlphaOnly = false;      // the widgets keep the colours they have
    bool AlphaHideAnim = false;  // so they do, and none gets more opaque than it is

    void Refresh();  // after widgets have come or gone
    void ForceUpdate(host::Color color);
    host::Color Initial() const { return initial_; }  // that of the layout

    UISpriteColorGroup() { order = 10; }  // after clips
    void Created() override;
    void LateUpdate() override;
    static void Fields(auto& f) {
        using T = UISpriteColorGroup;
        Component::Fields(f), f("Bases", &T::Bases, true), f("Ignores", &T::Ignores, true), f("Color", &T::Color);
        f("AlphaOnly", &T::AlphaOnly), f("AlphaHideAnim", &T::AlphaHideAnim);
    }

private:
    std::vector<Ref<UIWidget>> widgets_;
    host::Color last_, initial_;
};

}
