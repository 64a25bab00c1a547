/*
 * Compares each target's bounding box with the culling rectangle and activates or deactivates the
 * target accordingly. UpdateVisibles() refreshes the boxes before it compares them. Elements whose
 * `isEnabled` is false are skipped. UpdateEnables() takes this flag from the target's active
 * state, so calling it while a target is culled excludes that target from further culling.
 */
#include "engine_ext/widgets/rect_culling.h"

#include "host/device/device.h"

namespace velmorine {

using host::Rect, host::SceneObject, host::Vec2;

void RectCulling::CullData::Update() {
    if (target) rect = target->worldPlacement().Bounds();
}
void RectCulling::CullData::SetEnableAndActivate(bool value) {
    isEnabled = value;
    if (target) target->SetActive(value);
}

// Growing the list can move its elements, which invalidates pointers from GetAt() and Find().
void RectCulling::Add(SceneObject& target) { list.emplace_back(target).UpdateEnable(); }

int RectCulling::IndexOf(const SceneObject* target) const {
    // A null argument never matches, even if an element's own target is null.
    for (int i = 0; i < int(list.size()); ++i)
        if (target && list[i].target == target) return i;
    return -1;
}

Rect RectCulling::UpdateCullRect() const {
    if (!cullRectTrans) return {};
    const Rect rect = cullRectTrans->worldPlacement().Bounds();
    if (type == TYPE::Fixed) return rect;
    const Vec2 size = rect.size(), screenSize = host::Device::frameSize;
    const float widthFactor = screenSize.x / screenSize.y / (size.x / size.y);
    // At most one side grows. For a 100x100 rectangle, a 2:1 screen gives a factor of 2 and
    // 200x100, a 1:2 screen 0.5 and 100x200.
    const Vec2 expandedSize = size * Vec2{std::max(widthFactor, 1.f), std::max(1 / widthFactor, 1.f)};
    const float centerX = rect.center().x;
    // The horizontal centre and the `max.y` edge stay in place, so extra height is added at
    // `min.y` only.
    return {{centerX - expandedSize.x / 2, rect.max.y - expandedSize.y}, {centerX + expandedSize.x / 2, rect.max.y}};
}

void RectCulling::UpdateRectangles() {
    for (auto& element : list)
        if (element.isEnabled) element.Update();
}

// Whether two rectangles overlap. An empty rectangle inside the other one counts, too.
static bool Overlaps(const Rect& rect, const Rect& otherRect) {
    return rect.min.x < otherRect.max.x && rect.max.x > otherRect.min.x && rect.min.y < otherRect.max.y &&
           rect.max.y > otherRect.min.y;
}

void RectCulling::UpdateVisibles() {
    UpdateRectangles();
    const Rect cullRect = UpdateCullRect();
    // Uses an index, because activating an object may add more elements to the list.
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i].isEnabled && list[i].target) list[i].target->SetActive(Overlaps(list[i].rect, cullRect));
}

void RectCulling::UpdateEnables() {
    for (auto& element : list) element.UpdateEnable();
}
void RectCulling::SetEnableAll(bool value) {
    for (auto& element : list) element.isEnabled = value;
}
void RectCulling::SetEnableAndActivateAll(bool value) {
    for (auto& element : list) element.SetEnableAndActivate(value);
}

}
