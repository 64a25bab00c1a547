/*
 * Implements what widgets share: finding their panel, staying on its layer, their drawing order
 * and their alignment to whole units. Nothing is cached here: the panel is searched for and the
 * size measured on each call, so changes to the object tree or the box take effect at once.
 */
#include "widgets/widget.h"

#include "foundation/log.h"
#include "host/canvas/sized.h"
#include "widgets/math.h"
#include "widgets/panel.h"

namespace velmorine {

using host::Vec2;

Vec2 UIWidget::size() const { return host::SizeOf(object()); }
UIPanel* UIWidget::panel() const { return object().GetInParents<UIPanel>(); }

void UIWidget::OnStarted() {
    if (!panel()) Log("widget \"{}\" isn't drawn: there is no UIPanel above it", object().name);
}

void UIWidget::CheckLayer() {
    const UIPanel* ownerPanel = panel();
    if (!ownerPanel || ownerPanel->object().layer == object().layer) return;
    Log("You can't place widgets on a layer different than the UIPanel that manages them.\n"
        "If you want to move widgets to a different layer, parent them to a new panel instead.");
    const auto &name = object().name, &panelName = ownerPanel->object().name;
    const int layer = ownerPanel->object().layer;
    Log("{}, panel:{}, {}.layer:{}, panel.layer:{}", name, panelName, name, object().layer, layer);
    object().layer = layer;
}

// Returns the object's z position and the z scale of its children.
static std::pair<float, float> GetWorldZAndScale(const host::SceneObject* object) {
    // The recursion starts at the topmost object with z 0 and scale 1. For a parent with z 10 and
    // scaleZ 2, a child with z 3 is at 10 + 3 * 2 = 16.
    if (!object) return {0, 1};
    const auto [z, scale] = GetWorldZAndScale(object->parent());
    return {z + object->box.z * scale, scale * object->box.scaleZ};
}

int UIWidget::CompareFunc(const UIWidget& left, const UIWidget& right) {
    const float leftZ = GetWorldZAndScale(&left.object()).first, rightZ = GetWorldZAndScale(&right.object()).first;
    if (leftZ != rightZ) return leftZ > rightZ ? -1 : 1;
    // The last comparison yields 1 or 0, so equal depths return 0.
    return left.depth < right.depth ? -1 : left.depth > right.depth;
}

host::Rect UIWidget::ImageRect(const host::Rect& rect) {
    const host::Rect trimmedMargins = TrimmedMargins();
    const Vec2 pivot = object().box.pivot;
    // The pivot decides how much each margin counts. With a left margin of 0.2, no right margin
    // and a width of 100, the image moves right by 10 if the pivot is 0.5, by 20 if it is 0 and
    // not at all if it is 1.
    const Vec2 offset = (trimmedMargins.min * (Vec2{1, 1} - pivot) - trimmedMargins.max * pivot) * rect.size();
    return {rect.min + offset, rect.max + offset};
}

// Adds the difference to box.size, because the measured size may not be equal to it.
void UIWidget::Resize(Vec2 size) { object().box.size = object().box.size + size - this->size(); }

// Rounds a position to a whole unit or, if the size is odd and the pivot is at the centre, to halfway between two
// units.
static float SnapToUnits(float pos, float size, float pivot) {
    const bool isOdd = std::fmod(std::nearbyint(size), 2) != 0;
    // A size of 5 at 3.2 snaps to 3.5, which puts the edges on 1 and 6. An even size snaps to 3.
    return isOdd && pivot == 0.5f ? std::floor(pos) + 0.5f : std::nearbyint(pos);
}

void UIWidget::MakePixelPerfect() {
    const Vec2 size = WidgetMath::Round(NativeSize());
    Resize(size);
    const host::Rect trimmedMargins = TrimmedMargins();
    // ImageRect() shifts a trimmed image, so the parity of the full size counts. A width of 10
    // with a left margin of 0.1 counts as 11: the centre snaps to a half unit, and the shift of
    // 0.5 brings the edges back to whole units.
    const Vec2 untrimmedSize = size * (Vec2{1, 1} + trimmedMargins.min + trimmedMargins.max);
    host::Box& box = object().box;
    // Negating y reverses the direction of floor(): for odd sizes, a position of exactly 3 becomes
    // 3.5 on the x axis but 2.5 on the y axis.
    box.pos = {SnapToUnits(box.pos.x, untrimmedSize.x, box.pivot.x),
               -SnapToUnits(-box.pos.y, untrimmedSize.y, box.pivot.y)};
    box.z = std::nearbyint(box.z);
}

}
