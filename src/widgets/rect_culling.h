#pragma once
#include "widgets/panel.h"

namespace velmorine {

// Switches objects off for as long as none of their widgets reaches into the clip area of the panel beside it.
class UIRectCulling : public host::Component {
public:
    host::Vec2 Padding;            // so much larger that area counts, in all
    bool IsDynamicLayout = false;  // their widgets move within the panel

    void Add(host::SceneObject& object, bool includeInactive);         // by the widgets on and below it
    void AddParents(host::SceneObject& object, bool includeInactive);  // by those on and above it
    void Clear() { list_.clear(); }
    void UpdateRectangles();  // after they have moved

    UIRectCulling() { order = 20; }  // after all that moves them
    void LateUpdate() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("Padding", &UIRectCulling::Padding);
        f("IsDynamicLayout", &UIRectCulling::IsDynamicLayout);
    }

private:
    struct CullingInfo {
        Ref<host::SceneObject> parent;
        std::vector<Ref<UIWidget>> widgets;
        host::Rect rect;  // in the panel's units
    };
    void Add(CullingInfo info);
    std::vector<CullingInfo> list_;
};

}
