#include "widgets/panel.h"

#include "widgets/drawing.h"
#include "widgets/math.h"
#include "widgets/motion/spring_position.h"
#include "widgets/root.h"

namespace velmorine {

using host::Rect, host::Vec2;

UIRoot* UIPanel::root() const { return object().GetInParents<UIRoot>(); }

UIPanel* UIPanel::Find(host::SceneObject& object, bool createIfMissing) {
    if (auto* found = object.GetInParents<UIPanel>(); found || !createIfMissing) return found;
    host::SceneObject* top = &object;
    while (top->parent() && top->parent() != &host::Scene::Get().root) top = top->parent();
    return top != &object ? &top->Add<UIPanel>() : nullptr;
}

void UIPanel::Enabled() { UIRoot::panels_.push_back(this); }
void UIPanel::Disabled() { std::erase(UIRoot::panels_, this); }

Rect UIPanel::ClipArea() const {
    const Vec2 screen = host::Scene::Get().root.box.size;
    const Vec2 size{clipSize.x > 0 ? clipSize.x : screen.x, clipSize.y > 0 ? clipSize.y : screen.y};
    return {clipCenter - size * 0.5f, clipCenter + size * 0.5f};
}

bool UIPanel::Shows(Vec2 worldPosition) const {
    return clipping == None || ClipArea().Contains(object().Standing().toRoot.Back(worldPosition));
}

Vec2 UIPanel::CalculateConstrainOffset(const Rect& rect) const { return WidgetMath::ConstrainRect(rect, ClipArea()); }

bool UIPanel::ConstrainTargetToBounds(host::SceneObject& target, bool immediate) {
    Rect bounds = WidgetMath::CalculateRelativeWidgetBounds(object(), target);
    return ConstrainTargetToBounds(target, bounds, immediate);
}

bool UIPanel::ConstrainTargetToBounds(host::SceneObject& target, Rect& bounds, bool immediate) {
    const Vec2 offset = CalculateConstrainOffset(bounds);
    if (offset == Vec2{}) return false;
    auto* spring = target.Get<SpringPosition>();
    if (immediate) {
        target.box.pos = target.box.pos + offset;
        bounds = {bounds.min + offset, bounds.max + offset};
        if (spring) spring->enabled = false;
    } else {
        SpringPosition::Begin(target, target.box.pos + offset, 13).ignoreTimeScale = true;
    }
    return true;
}

void UIPanel::Draw(host::Place& place) {
    Clip(place);
    if (!root()) DrawWidgets(*this, place);
}

void UIPanel::Clip(host::Place& place) const {
    if (clipping == None) return;
    host::Place area = place;
    area.rect = ClipArea();
    place.clip = place.clip.Cut(area.OnScreen());
}

}
