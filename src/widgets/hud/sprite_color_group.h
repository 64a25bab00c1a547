#pragma once
#include "widgets/widget.h"

namespace velmorine {

// Applies `Color`, which animation clips can change, to all widgets on and below the objects in `Bases`, except those
// in `Ignores`.
class UISpriteColorGroup : public host::Component {
public:
    std::vector<Ref<host::SceneObject>> Bases;  // the first one defaults to this component's object
    std::vector<Ref<UIWidget>> Ignores;
    host::Color Color;
    bool AlphaOnly = false;
    bool AlphaHideAnim = false;  // like AlphaOnly, but never makes a widget more opaque

    void Refresh();  // finds the widgets again, for example after some were added
    void ForceUpdate(host::Color color);
    host::Color Initial() const { return initialColor_; }  // the colour from the layout

    UISpriteColorGroup() { order = 10; }  // runs after animation clips
    void OnCreated() override;
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        using Self = UISpriteColorGroup;
        Component::VisitFields(visit), visit("Bases", &Self::Bases, true), visit("Ignores", &Self::Ignores, true),
            visit("Color", &Self::Color);
        visit("AlphaOnly", &Self::AlphaOnly), visit("AlphaHideAnim", &Self::AlphaHideAnim);
    }

private:
    std::vector<Ref<UIWidget>> widgets_;
    host::Color lastColor_, initialColor_;
};

}
