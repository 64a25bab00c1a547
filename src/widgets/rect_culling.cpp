/*
 * Each entry in the list pairs an object with the widgets whose joint bounding box decides whether
 * that object is active. Adding an entry measures its box in the panel's local units. LateUpdate()
 * then compares the stored boxes with the visible area, and measures them again first only for
 * dynamic layouts.
 */
#include "widgets/rect_culling.h"

#include "widgets/math.h"

namespace velmorine {

using host::Rect, host::Vec2;

void UIRectCulling::Add(host::SceneObject& parent, bool includeInactive) {
    CullingInfo entry{parent, {}};
    WidgetMath::CollectWidgets(parent, includeInactive, entry.widgets);
    Add(std::move(entry));
}

void UIRectCulling::AddParents(host::SceneObject& parent, bool includeInactive) {
    CullingInfo entry{parent, {}};
    WidgetMath::CollectWidgetsAbove(parent, includeInactive, entry.widgets);
    Add(std::move(entry));
}

void UIRectCulling::Add(CullingInfo entry) {
    // Without a panel, the box stays empty until UpdateRectangles() runs with one.
    if (const UIPanel* panel = FindPanel()) entry.UpdateRectangle(*panel);
    List.push_back(std::move(entry));
}

UIPanel* UIRectCulling::FindPanel() {
    if (!Panel) Panel = object().Get<UIPanel>();
    return Panel;
}

void UIRectCulling::CullingInfo::UpdateRectangle(const UIPanel& panel) {
    rect = WidgetMath::CalculateRelativeWidgetBounds(panel.object(), widgets, parent);
}

void UIRectCulling::UpdateRectangles() {
    if (const UIPanel* panel = FindPanel())
        for (auto& entry : List) entry.UpdateRectangle(*panel);
}

static Rect CullingArea(const UIPanel& panel, Vec2 padding) {
    if (panel.clipping == UIPanel::None) return panel.ScreenArea();
    // Padding widens the area as a whole: a width of 200 with a padding of 40 gives 240, which
    // reaches 120 to each side of the centre.
    const Vec2 size = panel.ClipArea().size() + padding;
    // An axis whose clip size is 0 spans the screen around the pivot, so its clipCenter is
    // ignored.
    const Vec2 center{panel.clipSize.x > 0 ? panel.clipCenter.x : 0, panel.clipSize.y > 0 ? panel.clipCenter.y : 0};
    return {center - size * 0.5f, center + size * 0.5f};
}

void UIRectCulling::AutoActivation(const UIPanel& panel, const std::vector<CullingInfo>& entries, Vec2 padding) {
    const Rect area = CullingArea(panel, padding);
    for (size_t i = 0; i < entries.size(); ++i) {  // by index, because activated objects may add to the list
        // These names refer into the list, so they must be read before SetActive(), which may make
        // the list grow and move its entries.
        const auto& [min, max] = entries[i].rect;
        // The comparisons are strict, so a box that only touches the edge is out of view: with
        // area.max.x at 120, a box starting at x = 120 is hidden.
        const bool isVisible = max.x > area.min.x && max.y > area.min.y && min.x < area.max.x && min.y < area.max.y;
        if (auto* object = entries[i].parent.operator->(); object && object->isSelfActive() != isVisible)
            object->SetActive(isVisible);
    }
}

void UIRectCulling::LateUpdate() {
    if (IsDynamicLayout) UpdateRectangles();
    if (const UIPanel* panel = FindPanel()) AutoActivation(*panel, List, Padding);
}

}
