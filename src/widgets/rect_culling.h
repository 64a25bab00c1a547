#pragma once
#include "widgets/panel.h"

namespace velmorine {

// Switches objects off for as long as none of their widgets reaches into the clip area of a panel.
class UIRectCulling : public host::Component {
public:
    struct CullingInfo {
        Ref<host::SceneObject> parent;  // is switched; its own widgets count also while it is off
        std::vector<Ref<UIWidget>> widgets;
        host::Rect rect{};  // round them, in the panel's units
        void UpdateRectangle(const UIPanel& panel);
    };

    Ref<UIPanel> Panel;  // the one beside it, if none is named
    std::vector<CullingInfo> List;
    host::Vec2 Padding;            // so much larger its clip area counts, in all
    bool IsDynamicLayout = false;  // their widgets move within the panel

    void Add(host::SceneObject& object, bool includeInactive);         // by the widgets on and below it
    void AddParents(host::SceneObject& object, bool includeInactive);  // by those on and above it
    void Clear() { List.clear(); }
    void UpdateRectangles();  // after they have moved

    // The same once, for a list of one's own. Without a clip, a panel shows what is on the screen.
    static void AutoActivation(const UIPanel& panel, const std::vector<CullingInfo>& list, host::Vec2 padding);

    UIRectCulling() { order = 20; }  // after all that moves them
    void LateUpdate() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("Panel", &UIRectCulling::Panel, true), f("Padding", &UIRectCulling::Padding);
        f("IsDynamicLayout", &UIRectCulling::IsDynamicLayout);
    }

private:
    void Add(CullingInfo info);
    UIPanel* FindPanel();
};

}
