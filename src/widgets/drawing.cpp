/*
 * Walks the object tree below a root or panel, collects the enabled widgets that have an enabled
 * panel, sorts them and fills them one by one. Collecting comes first because the drawing order
 * depends on panel, z and depth, while the tree order only breaks ties. A DrawItem is small and
 * cheap to sort; it refers by index to a VisibleWidget, which refers by index to its DrawnPanel.
 * The lists live in one static DrawList that is emptied on each call, so nothing that runs during
 * a call may call DrawWidgets() again.
 */
#include "widgets/drawing.h"

#include "engine_ext/hide.h"
#include "host/canvas/group.h"
#include "widgets/input/collider.h"
#include "widgets/root.h"

#include <unordered_map>

namespace velmorine {
namespace {

using host::DrawContext, host::SceneObject, host::Vec2;

enum class Kind { Other, Widget, Panel, Modifier };  // a Modifier changes how its children are drawn

// The casts run once per type, when try_emplace() adds a new entry, which starts as Kind::Other. A
// later match overwrites an earlier one, so a type that is both a widget and a mask counts as a
// Modifier.
Kind KindOf(host::Component& component) {
    static std::unordered_map<const Type*, Kind> kindsByType;
    static std::pair<const Type*, Kind> lastResult;  // cached, because consecutive components often have the same type
    const Type* type = component.value().type;
    if (type == lastResult.first) return lastResult.second;
    auto [it, isNew] = kindsByType.try_emplace(type);
    if (isNew && dynamic_cast<UIWidget*>(&component)) it->second = Kind::Widget;
    if (isNew && dynamic_cast<UIPanel*>(&component)) it->second = Kind::Panel;
    if (isNew && (dynamic_cast<host::Group*>(&component) || dynamic_cast<host::Mask*>(&component)))
        it->second = Kind::Modifier;
    return lastResult = *it, lastResult.second;
}

struct DrawnPanel {  // a panel whose widgets are drawn
    const UIPanel* panel;
    float z;
    Vec2 softness;  // in pixels
    int rank = 0;   // position in the drawing order
};
struct VisibleWidget {
    UIWidget* widget;
    DrawContext context;
    int panelIndex;
};
struct DrawItem {
    int panelRank;
    float z;
    int depth, widgetIndex;
    // Later items cover earlier ones. A larger z comes first, so an item with z 2 is drawn over
    // one with z 5, while a larger depth comes last. The index keeps equal widgets in tree order,
    // which std::sort() alone would not guarantee.
    bool operator<(const DrawItem& other) const {
        if (panelRank != other.panelRank) return panelRank < other.panelRank;
        if (z != other.z) return z > other.z;
        if (depth != other.depth) return depth < other.depth;
        return widgetIndex < other.widgetIndex;
    }
};

// The data for one call to DrawWidgets(). Reused to avoid memory allocations.
struct DrawList {
    std::vector<DrawnPanel> panels;
    std::vector<VisibleWidget> visibleWidgets;
    std::vector<DrawItem> drawItems;
    const host::Component* rootOrPanel = nullptr;
    bool drawsAllPanels = false;

    struct Inherited {
        // The index and layer of the nearest panel. `panelIndex` is -1 if there is no panel or it is disabled.
        int panelIndex = -1, layer = 0;
        float z = 0, scaleZ = 1;
    };

    // `inherited` is a copy, so changes made here reach the children but not the siblings of this
    // object.
    void AddObject(SceneObject& object, DrawContext& context, Inherited inherited) {
        // The object's z is scaled by its ancestors only, so its own scale is multiplied in
        // afterwards. With an inherited scale of 2, a z of 3 adds 6.
        inherited.z += object.box.z * inherited.scaleZ, inherited.scaleZ *= object.box.scaleZ;
        const auto& components = object.components();
        // Panels get a pass of their own, so that a widget finds the panel on its object even if
        // the widget comes first in the list.
        for (auto& component : components)
            if (KindOf(*component) == Kind::Panel) {
                if (!drawsAllPanels && component.get() != rootOrPanel)
                    return;  // without a UIRoot, each panel draws itself
                AddPanel(static_cast<UIPanel&>(*component), context, inherited);
            }
        // The canvas has already applied the components that come before `rootOrPanel` on the same object.
        bool mustApplyModifiers = &object != &rootOrPanel->object();
        for (auto& component : components) {
            const Kind kind = component->enabled ? KindOf(*component) : Kind::Other;
            mustApplyModifiers |= component.get() == rootOrPanel;
            if (kind == Kind::Modifier && mustApplyModifiers) component->Draw(context);
            if (kind != Kind::Widget || inherited.panelIndex < 0) continue;
            auto& widget = static_cast<UIWidget&>(*component);
            if (object.layer != inherited.layer) widget.CheckLayer();
            // The panel rank stays 0 until Sort() fills it in.
            drawItems.push_back({0, inherited.z, widget.depth, int(visibleWidgets.size())});
            // Stores the context as it is now. A modifier further down the list affects the
            // children but not this widget.
            visibleWidgets.push_back({&widget, context, inherited.panelIndex});
        }
        // Children inherit the clip area and alpha, so the whole subtree can be skipped. Widgets
        // on this object have already been added.
        if (context.clip.IsEmpty() || context.alpha <= 0) return;
        for (auto& child : object.children()) AddChild(*child, context, inherited);
    }

    void AddChild(SceneObject& object, const DrawContext& parent, const Inherited& inherited) {
        if (!object.isActive() || !object.visible || EngineExtension::IsHideTransform(&object) ||
            EngineExtension::IsHideTransformVer2(&object))
            return;
        const host::Placement placement = host::PlacementIn({parent.toScreen, parent.rect}, object.box);
        DrawContext context = parent;
        context.toScreen = placement.localToRoot, context.rect = placement.rect;
        AddObject(object, context, inherited);
    }

    // Resets the index first, so that widgets below a disabled panel are skipped instead of
    // falling back to an outer panel.
    void AddPanel(UIPanel& panel, DrawContext& context, Inherited& inherited) {
        inherited.panelIndex = -1;
        if (!panel.enabled) return;
        panel.CheckLayer();
        inherited.panelIndex = panels.size(), inherited.layer = panel.object().layer;
        if (drawsAllPanels) panel.Clip(context);
        const bool isSoft = panel.clipping == UIPanel::SoftClip;
        // Measures the softness by transforming a rectangle of that size to the screen. At a scale
        // of 2, a softness of 10 becomes 20 pixels.
        panels.push_back(
            {&panel, inherited.z, isSoft ? context.toScreen.BoundsOf({{}, panel.clipSoftness}).size() : Vec2{}});
    }

    void Sort() {
        // With a single panel, all ranks are 0 already.
        if (panels.size() > 1) {
            sortedPanelIndexes_.resize(panels.size());
            for (size_t i = 0; i < sortedPanelIndexes_.size(); ++i) sortedPanelIndexes_[i] = i;
            std::sort(sortedPanelIndexes_.begin(), sortedPanelIndexes_.end(), [&](int leftIndex, int rightIndex) {
                const DrawnPanel &left = panels[leftIndex], &right = panels[rightIndex];
                if (left.z != right.z) return left.z > right.z;
                if (left.panel->sorting != right.panel->sorting) return left.panel->sorting < right.panel->sorting;
                return leftIndex < rightIndex;
            });
            // Turns the sorted list of indexes into a rank for each panel. The order {2, 0, 1}
            // gives panel 2 rank 0, panel 0 rank 1 and panel 1 rank 2.
            for (size_t i = 0; i < sortedPanelIndexes_.size(); ++i) panels[sortedPanelIndexes_[i]].rank = i;
            for (DrawItem& item : drawItems) item.panelRank = panels[visibleWidgets[item.widgetIndex].panelIndex].rank;
        }
        // The linear check saves a sort when the tree order is already the drawing order.
        if (!std::is_sorted(drawItems.begin(), drawItems.end())) std::sort(drawItems.begin(), drawItems.end());
    }

private:
    std::vector<int> sortedPanelIndexes_;
};

}

void DrawWidgets(const host::Component& rootOrPanel, const DrawContext& context) {
    static DrawList drawList;
    drawList.panels.clear(), drawList.visibleWidgets.clear(), drawList.drawItems.clear();
    drawList.rootOrPanel = &rootOrPanel, drawList.drawsAllPanels = dynamic_cast<const UIRoot*>(&rootOrPanel);
    // AddObject() changes the context it is given, so it works on a copy.
    DrawContext rootContext = context;
    drawList.AddObject(rootOrPanel.object(), rootContext, {});
    drawList.Sort();
    for (const DrawItem& item : drawList.drawItems) {
        const VisibleWidget& visibleWidget = drawList.visibleWidgets[item.widgetIndex];
        host::Paint paint{visibleWidget.widget->material.get(), visibleWidget.widget->additive};
        paint.softness = drawList.panels[visibleWidget.panelIndex].softness;
        visibleWidget.widget->OnFill(visibleWidget.context, paint);
        // Touch areas are added in drawing order, so those of widgets on top come later.
        if (visibleWidget.widget->collider) visibleWidget.widget->collider->AddTouchArea(visibleWidget.context);
    }
}

}
