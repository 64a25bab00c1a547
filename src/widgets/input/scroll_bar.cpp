/*
 * Keeps a value and the position of a thumb on a bar in step. Touches are converted from window
 * pixels to local units and then to a value, which SetAndNotify() clamps and reports;
 * ForceUpdate() then places the thumb. Vertical bars start at the top, so their calculations run
 * against the y axis.
 */
#include "widgets/input/scroll_bar.h"

#include "host/canvas/canvas.h"
#include "widgets/input/collider.h"
#include "widgets/input/event_listener.h"
#include "widgets/math.h"

namespace velmorine {

using host::Canvas, host::Rect, host::Vec2, WidgetMath::CalculateRelativeInnerBounds;

void UIScrollBar::SetAndNotify(float& field, float value) {
    value = std::clamp(value, 0.f, 1.f);
    // An unchanged value isn't reported, so a callback that sets the same value again doesn't
    // recurse.
    if (std::exchange(field, value) != value) onChange(*this);
}

float UIScrollBar::alpha() const { return foreground ? foreground->color.a : background ? background->color.a : 0; }

void UIScrollBar::SetAlpha(float alpha) {
    for (UIWidget* widget : {foreground, background})
        if (widget) widget->color.a = alpha, widget->object().SetActive(alpha > 0.001f);
}

void UIScrollBar::SetDirection(Direction direction) {
    if (std::exchange(mDir_, direction) == direction || !background) return;
    Vec2& size = background->object().box.size;
    if (direction == Vertical ? size.x > size.y : size.y > size.x) std::swap(size.x, size.y);
    ForceUpdate();
}

void UIScrollBar::ForceUpdate() {
    if (!background || !foreground) return;
    mScroll_ = std::clamp(mScroll_, 0.f, 1.f), mSize_ = std::clamp(mSize_, 0.f, 1.f);
    const Rect barRect = CalculateRelativeInnerBounds(object(), *background);
    const Rect thumbRect = CalculateRelativeInnerBounds(object(), *foreground);
    // With a bar 200 wide, mSize_ 0.25 and a value of 0.5, the thumb's left edge belongs 0.5 *
    // 0.75 * 200 = 75 from the bar's left edge.
    const float barFraction = (inverted ? 1 - mScroll_ : mScroll_) * (1 - mSize_);
    Vec2& pos = foreground->object().box.pos;
    // Moves by the difference between the wanted and the current edge, which works for any pivot
    // of the thumb.
    if (mDir_ == Horizontal) pos.x += barRect.min.x + std::max(0.f, barRect.size().x) * barFraction - thumbRect.min.x;
    else pos.y += barRect.max.y - std::max(0.f, barRect.size().y) * barFraction - thumbRect.max.y;
}

void UIScrollBar::CenterOnPos(Vec2 localPos) {
    if (!background || !foreground) return;
    const Rect barRect = CalculateRelativeInnerBounds(object(), *background);
    // Uses the thumb's real size instead of mSize_. The middle of a bar 200 wide with a thumb 50
    // wide gives (0 + 75) / 150 = 0.5. Positions beyond the ends are clamped in SetScrollValue().
    const Vec2 freeSpace = barRect.size() - CalculateRelativeInnerBounds(object(), *foreground).size();
    const Vec2 offset = localPos - barRect.center() + freeSpace * 0.5f;
    const float barFraction = mDir_ == Horizontal ? (freeSpace.x > 0 ? offset.x / freeSpace.x : 0)
                                                  : (freeSpace.y > 0 ? 1 - offset.y / freeSpace.y : 0);
    SetScrollValue(inverted ? 1 - barFraction : barFraction);
}

void UIScrollBar::Reposition(Vec2 screenPos) {
    CenterOnPos(object().worldPlacement().localToRoot.ApplyInverse(Canvas::Get().ToUnits(screenPos)));
}

void UIScrollBar::OnStarted() {
    ListenToTouches(background, /*isThumb=*/false);
    ListenToTouches(foreground, /*isThumb=*/true);
    ForceUpdate();
}

void UIScrollBar::ListenToTouches(UIWidget* widget, bool isThumb) {
    if (!widget || !widget->object().Get<UICollider>()) return;
    auto& listener = UIEventListener::Get(widget->object());
    listener.onPress.Add(
        [this, isThumb](bool isPressed) {
            if (!isPressed) return onEnd(*this);
            if (!isThumb) return Reposition(UICamera::currentTouch->pos);
            const host::Placement thumb = foreground->object().worldPlacement();
            // Dragging adds totalDelta to this centre, so the thumb keeps its place under the
            // touch instead of jumping to centre itself there.
            mScreenPos_ = Canvas::Get().ToPixels(thumb.localToRoot(thumb.rect.center()));
        },
        this);
    listener.onDrag.Add(
        [this, isThumb](const MouseOrTouch& touch) {
            Reposition(isThumb ? mScreenPos_ + touch.totalDelta : touch.pos);
        },
        this);
}

}
