#include "widgets/rect_culling.h"

#include "widgets/math.h"

namespace velmorine {

void UIRectCulling::Add(host::SceneObject& parent, bool includeInactive) {
    CullingInfo info{parent, {}, {}};
    WidgetMath::CollectWidgets(parent, includeInactive, info.widgets);
    Add(std::move(info));
}

void UIRectCulling::AddParents(host::SceneObject& parent, bool includeInactive) {
    CullingInfo info{parent, {}, {}};
    WidgetMath::CollectWidgetsAbove(parent, includeInactive, info.widgets);
    Add(std::move(info));
}

void UIRectCulling::Add(CullingInfo info) {
    info.rect = WidgetMath::CalculateRelativeWidgetBounds(object(), info.widgets);
    list_.push_back(std::move(info));
}

void UIRectCulling::UpdateRectangles() {
    for (auto& info : list_) info.rect = WidgetMath::CalculateRelativeWidgetBounds(object(), info.widgets);
}

void UIRectCulling::LateUpdate() {
    const auto* panel = object().Get<UIPanel>();
    if (!panel || list_.empty()) return;
    if (IsDynamicLayout) UpdateRectangles();
    host::Rect area = panel->ClipArea();
    area.min = area.min - Padding * 0.5f, area.max = area.max + Padding * 0.5f;
    for (auto& info : list_)
        if (const bool isSeen = !info.rect.Cut(area).Empty(); info.parent && info.parent->activeSelf() != isSeen)
            info.parent->SetActive(isSeen);
}

}
