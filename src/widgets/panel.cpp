/*
 * Groups the widgets below an object, clips them to a rectangle and answers whether they can be
 * seen. An enabled panel is registered in a list held by UIRoot. Widgets are not cached: lookups
 * walk the hierarchy again and keep those that name this panel as theirs. Visibility tests,
 * constraining and drawing share ClipArea(), which is in the panel's local units, so world
 * positions and widget bounds are converted to these units first.
 */
#include "widgets/panel.h"

#include "host/canvas/sized.h"
#include "widgets/drawing.h"
#include "widgets/math.h"
#include "widgets/motion/spring_position.h"
#include "widgets/rect_culling.h"
#include "widgets/root.h"

namespace velmorine {

using host::Rect, host::SceneObject, host::Vec2;

UIRoot* UIPanel::root() const { return object().GetInParents<UIRoot>(); }

UIPanel* UIPanel::Find(SceneObject& object, bool createIfMissing) {
    if (auto* existingPanel = object.GetInParents<UIPanel>(); existingPanel || !createIfMissing) return existingPanel;
    SceneObject* topObject = &object;
    while (topObject->parent() && topObject->parent() != &host::Scene::Get().root) topObject = topObject->parent();
    // An object that is itself topmost gets no panel, even if `createIfMissing` is true.
    if (topObject == &object) return nullptr;
    SetChildLayer(*topObject, topObject->layer);
    return &topObject->Add<UIPanel>();
}

void UIPanel::SetChildLayer(SceneObject& object, int layer) {
    for (auto& child : object.children()) {
        // A nested panel's object and everything below it keep their layers.
        if (child->Get<UIPanel>()) continue;
        child->layer = layer;
        SetChildLayer(*child, layer);
    }
}

void UIPanel::CheckLayer() {
    const int layer = object().layer;
    // The first call only records the layer, because an empty `lastLayer_` counts as unchanged.
    // Later changes are passed down to the children.
    if (lastLayer_.value_or(layer) != layer) SetChildLayer(object(), layer);
    lastLayer_ = layer;
}

// Builds a new list on each call, so an index from the Find functions holds only until the
// hierarchy or a widget's state changes.
std::vector<Ref<UIWidget>> UIPanel::widgets() const {
    std::vector<Ref<UIWidget>> ownWidgets;
    WidgetMath::CollectWidgets(object(), /*includeInactive=*/false, ownWidgets);
    // The walk also enters nested panels, whose widgets must be dropped here.
    std::erase_if(ownWidgets, [&](UIWidget* widget) {
        return !widget->enabled || !widget->object().isActive() || widget->panel() != this;
    });
    return ownWidgets;
}

template <class Predicate> static int IndexOf(const std::vector<Ref<UIWidget>>& widgets, Predicate matches) {
    const auto found = std::ranges::find_if(widgets, matches);
    return found != widgets.end() ? found - widgets.begin() : -1;
}

int UIPanel::FindWidgetIndex(const UIWidget& widget) const {
    return IndexOf(widgets(), [&](UIWidget* candidate) { return candidate == &widget; });
}

int UIPanel::FindWidgetIndexByTrans(const SceneObject& object) const {
    return IndexOf(widgets(), [&](UIWidget* candidate) { return &candidate->object() == &object; });
}

bool UIPanel::CheckVisible(UIWidget& widget) const {
    if (clipping == None) return true;
    const Ref<UIWidget> widgetList[] = {widget};
    const Rect area = ClipArea();
    // Includes the widget's object even if it is inactive; otherwise the bounds would be empty and
    // say nothing about its position.
    const Rect bounds = WidgetMath::CalculateRelativeWidgetBounds(object(), widgetList, &widget.object());
    // Rectangles that merely touch count as overlapping.
    return bounds.max.x >= area.min.x && bounds.max.y >= area.min.y && bounds.min.x <= area.max.x &&
           bounds.min.y <= area.max.y;
}

// Adds the widget's own state and the `visible` flags up to the top of the hierarchy to the test
// of the clip area.
bool UIPanel::IsVisible(UIWidget& widget) const {
    if (!widget.enabled || !widget.object().isActive()) return false;
    for (const SceneObject* ancestor = &widget.object(); ancestor; ancestor = ancestor->parent())
        if (!ancestor->visible) return false;
    return CheckVisible(widget);
}

UIRectCulling& UIPanel::OpenRectCulling() {
    auto* culling = object().Get<UIRectCulling>();
    if (!culling) culling = &object().Add<UIRectCulling>();
    culling->enabled = true;
    return *culling;
}

// Leaves culling enabled but empty, adding the component if necessary. CloseRectCulling() never
// adds one.
void UIPanel::ResetRectCulling() { OpenRectCulling().Clear(); }

void UIPanel::CloseRectCulling() {
    if (auto* culling = object().Get<UIRectCulling>()) culling->Clear(), culling->enabled = false;
}

void UIPanel::AddCullingObject(SceneObject& object, bool includeInactive) {
    OpenRectCulling().Add(object, includeInactive);
}

void UIPanel::OnEnabled() { UIRoot::panels_.push_back(this); }
void UIPanel::OnDisabled() { std::erase(UIRoot::panels_, this); }

Rect UIPanel::ScreenArea() const {
    const UIRoot* parentRoot = root();
    const Vec2 size = host::SizeOf(parentRoot ? parentRoot->object() : host::Scene::Get().root);
    return {size * -0.5f, size * 0.5f};
}

Rect UIPanel::ClipArea() const {
    // Each axis falls back to the screen on its own: a clip size of (300, 0) on an 800 by 600
    // screen gives 300 by 600.
    const Vec2 screenSize = clipSize.x > 0 && clipSize.y > 0 ? Vec2{} : ScreenArea().size();
    const Vec2 size{clipSize.x > 0 ? clipSize.x : screenSize.x, clipSize.y > 0 ? clipSize.y : screenSize.y};
    return {clipCenter - size * 0.5f, clipCenter + size * 0.5f};
}

bool UIPanel::IsVisibleAt(Vec2 worldPosition) const {
    return clipping == None || ClipArea().Contains(object().worldPlacement().localToRoot.ApplyInverse(worldPosition));
}

Vec2 UIPanel::CalculateConstrainOffset(const Rect& rect) const { return WidgetMath::ConstrainRect(rect, ClipArea()); }

bool UIPanel::ConstrainTargetToBounds(SceneObject& target, bool immediate) {
    Rect bounds = WidgetMath::CalculateRelativeWidgetBounds(object(), target);
    return ConstrainTargetToBounds(target, bounds, immediate);
}

// Returns whether the target had to move. `bounds` is updated only for an immediate move; with a
// spring it still describes the old position.
bool UIPanel::ConstrainTargetToBounds(SceneObject& target, Rect& bounds, bool immediate) {
    const Vec2 offset = CalculateConstrainOffset(bounds);
    if (offset == Vec2{}) return false;
    auto* existingSpring = target.Get<SpringPosition>();
    if (immediate) {
        target.box.pos = target.box.pos + offset;
        bounds = {bounds.min + offset, bounds.max + offset};
        // A spring that is still running would pull the target away from its corrected position.
        if (existingSpring) existingSpring->enabled = false;
    } else {
        constexpr float springStrength = 13;
        auto& spring = SpringPosition::Begin(target, target.box.pos + offset, springStrength);
        // Begin() may return an existing spring with other settings, and it does not reset these
        // two.
        spring.worldSpace = false, spring.ignoreTimeScale = true;
    }
    return true;
}

void UIPanel::Draw(host::DrawContext& context) {
    Clip(context);
    // Draws the widgets here only if there is no UIRoot above; below one, this call just narrows
    // the clip.
    if (!root()) DrawWidgets(*this, context);
}

void UIPanel::Clip(host::DrawContext& context) const {
    if (clipping == None) return;
    // Uses a copy to convert the clip area to screen units, so that the caller's `rect` stays
    // unchanged.
    host::DrawContext clipContext = context;
    clipContext.rect = ClipArea();
    // Intersecting means that a panel can shrink the clip it receives but not enlarge it.
    context.clip = context.clip.Intersection(clipContext.ScreenRect());
}

}
