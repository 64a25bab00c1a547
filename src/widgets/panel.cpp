#include "widgets/panel.h"

#include "widgets/drawing.h"
#include "widgets/math.h"
#include "widgets/motion/spring_position.h"
#include "widgets/root.h"

namespace velmorine {

using host::Rect, host::Vec2;

UIRoot* UIPanel::root() const { return object().GetInParents<UIRoot>(); }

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
    const Vec2 offset = CalculateConstrainOffset(WidgetMath::CalculateRelativeWidgetBounds(object(), target));
    if (offset == Vec2{}) return false;
    auto* spring = target.Get<SpringPosition>();
    if (immediate) {
        target.box.pos = target.box.pos + offset;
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
