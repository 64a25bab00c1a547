#pragma once
#include "widgets/panel.h"

namespace velmorine {

// Deactivates objects while the bounding box of their widgets is outside a panel's clip area.
class UIRectCulling : public host::Component {
public:
    struct CullingInfo {
        Ref<host::SceneObject> parent;  // the object to activate or deactivate
        std::vector<Ref<UIWidget>> widgets;
        host::Rect rect{};  // bounding box of the widgets, in the panel's local units
        void UpdateRectangle(const UIPanel& panel);
    };

    Ref<UIPanel> Panel;  // defaults to the panel on the same object
    std::vector<CullingInfo> List;
    host::Vec2 Padding;            // added to the size of the clip area, half on each side
    bool IsDynamicLayout = false;  // recalculates the bounding boxes every frame

    void Add(host::SceneObject& object, bool includeInactive);         // checks the widgets on and below `object`
    void AddParents(host::SceneObject& object, bool includeInactive);  // checks the widgets on and above `object`
    void Clear() { List.clear(); }
    void UpdateRectangles();  // call after widgets have moved, unless IsDynamicLayout is set

    // Activates the objects in `entries` that are in view and deactivates the others. A panel without clipping uses the
    // whole screen.
    static void AutoActivation(const UIPanel& panel, const std::vector<CullingInfo>& entries, host::Vec2 padding);

    UIRectCulling() { order = 20; }  // runs after components that move widgets
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("Panel", &UIRectCulling::Panel, true),
            visit("Padding", &UIRectCulling::Padding);
        visit("IsDynamicLayout", &UIRectCulling::IsDynamicLayout);
    }

private:
    void Add(CullingInfo entry);
    UIPanel* FindPanel();
};

}
