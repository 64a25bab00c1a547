#include "widgets/widget.h"

#include "foundation/log.h"
#include "host/canvas/sized.h"
#include "widgets/panel.h"

namespace velmorine {

using host::Vec2;

Vec2 UIWidget::size() const { return host::SizeOf(object()); }
UIPanel* UIWidget::panel() const { return object().GetInParents<UIPanel>(); }

void UIWidget::Started() {
    if (!panel()) Log("the widget \"{}\" stands below no panel, which would draw it", object().name);
}

// The middle of an odd side lies between two units, so that both its ends are on whole ones.
static float Snap(float at, float side, float pivot) {
    const bool isOdd = std::fmod(side, 2) != 0;
    return isOdd && pivot == 0.5f ? std::floor(at) + 0.5f : std::nearbyint(at);
}

void UIWidget::MakePixelPerfect() {
    host::Box& box = object().box;
    const Vec2 native = NativeSize(), size{std::nearbyint(native.x), std::nearbyint(native.y)};
    box.size = box.size + size - this->size();
    box.pos = {Snap(box.pos.x, size.x, box.pivot.x), Snap(box.pos.y, size.y, box.pivot.y)};
}

}
