/*
 * Moves content within a view by finger, wheel, scrollbar or code, then lets it coast and spring
 * back. Input handlers compute a target and pass it to SetContentAnchoredPosition(), which stores
 * it and notifies listeners. During a drag, LateUpdate() only measures the speed, which it later
 * uses for inertia. Draw() refreshes the scrollbars and the scale by which OnDrag() converts
 * pointer steps.
 */
#include "host/canvas/scroll_view.h"

namespace velmorine::host {

static constexpr float kStiffness = 12;            // how fast content that was pulled beyond its end springs back
static constexpr float kMinSpeed = 5;              // in units per second; below this speed, inertia ends
static constexpr float kRubberBandFactor = 0.55f;  // how closely content pulled beyond its end follows the finger

Vec2 Scroller::ViewSize() const { return SizeOf(object()); }

// Within the ends, x lies between -scrollRange.x and 0, and y between 0 and scrollRange.y. With a
// view 100 high and content 300 high, y = 230 gives 30 and y = -10 gives -10.
Vec2 Scroller::Overshoot(Vec2 position) const {
    const Vec2 view = ViewSize(), content = ContentSize();
    const Vec2 scrollRange{std::max(0.f, content.x - view.x), std::max(0.f, content.y - view.y)};
    return {position.x - std::clamp(position.x, -scrollRange.x, 0.f),
            position.y - std::clamp(position.y, 0.f, scrollRange.y)};
}

void Scroller::SetContentAnchoredPosition(Vec2 position) {
    // Stops here if a listener sets the position that is already current.
    if (position == position_) return;
    position_ = position;
    if (auto action = scrollAction) action();
    onScrolled(normalizedPosition());
}

// Content that fits the view counts as being at the left, and at the top if `vertical` is set.
Vec2 Scroller::normalizedPosition() const {
    const Vec2 scrollRange = ContentSize() - ViewSize();
    return {scrollRange.x > 0 ? -position_.x / scrollRange.x : 0,
            scrollRange.y > 0 ? 1 - position_.y / scrollRange.y : vertical};
}

void Scroller::SetNormalizedPosition(Vec2 position) {
    const Vec2 scrollRange = ContentSize() - ViewSize();
    velocity = {};
    SetContentAnchoredPosition(
        {-position.x * std::max(0.f, scrollRange.x), (1 - position.y) * std::max(0.f, scrollRange.y)});
}

void Scroller::Draw(DrawContext& context) {
    Touchable::Draw(context);
    pixelsPerUnit_ = std::hypot(context.toScreen.y.x, context.toScreen.y.y);
    context.clip = context.clip.Intersection(context.ScreenRect());
    const Vec2 view = ViewSize(), content = ContentSize(), position = normalizedPosition();
    auto updateScrollbar = [](Scrollbar* bar, float size, float value) {
        if (!bar) return;
        bar->size = std::clamp(size, 0.05f, 1.f);
        // Notifying would call SetNormalizedPosition(), which clears the velocity and so would end
        // inertia.
        bar->SetWithoutNotifying(value);
        bar->object().visible = size < 1;
    };
    updateScrollbar(scrollbar, content.y > 0 ? view.y / content.y : 1, position.y);
    updateScrollbar(horizontalScrollbar, content.x > 0 ? view.x / content.x : 1, position.x);
}

void Scroller::OnStarted() {
    if (scrollbar) scrollbar->vertical = true;
    if (scrollbar)
        scrollbar->onChanged.Add([this](float value) { SetNormalizedPosition({normalizedPosition().x, value}); }, this);
    if (horizontalScrollbar)
        horizontalScrollbar->onChanged.Add(
            [this](float value) { SetNormalizedPosition({value, normalizedPosition().y}); }, this);
}

bool Scroller::AcceptsDrag(Vec2 movement) const {
    return std::abs(movement.x) > std::abs(movement.y) ? horizontal : vertical;
}

void Scroller::OnBeginDrag(const Pointer&) { isDragged_ = true, dragPosition_ = lastPosition_ = position_; }

void Scroller::OnDrag(const Pointer& pointer) {
    const Vec2 movement = pointer.step * (1 / pixelsPerUnit_);
    // dragPosition_ follows the finger without resistance. If position_ were reduced again at each
    // step, the resistance would add up.
    if (horizontal) dragPosition_.x += movement.x;
    if (vertical) dragPosition_.y += movement.y;
    const Vec2 overshoot = Overshoot(dragPosition_), viewSize = ViewSize();
    // The further the content is pulled beyond its end, the less it follows the finger.
    auto heldBackDistance = [&](float distance, float viewLength) {
        // Pulled 100 units beyond the end of a view 550 long, the content shows 100 / 1.1 * 0.55 =
        // 50 units of overshoot, so 50 are held back. Without `elastic`, the whole distance is
        // held back.
        return !elastic || viewLength <= 0
                   ? distance
                   : distance -
                         distance / (1 + std::abs(distance) * kRubberBandFactor / viewLength) * kRubberBandFactor;
    };
    SetContentAnchoredPosition(
        dragPosition_ - Vec2{heldBackDistance(overshoot.x, viewSize.x), heldBackDistance(overshoot.y, viewSize.y)});
}

void Scroller::OnEndDrag(const Pointer&) {
    isDragged_ = false, isMoving_ = true;
    if (!inertia) velocity = {};
}

void Scroller::OnWheel(float steps) {
    const Vec2 movement = vertical ? Vec2{0, -steps * wheelStep} : Vec2{steps * wheelStep, 0};
    velocity = {};
    // Stops the step at the end: from y = 30, a movement of -60 leads to 0, not -30.
    SetContentAnchoredPosition(position_ + movement - Overshoot(position_ + movement));
}

void Scroller::LateUpdate() {
    const float seconds = std::min(Clock::realDelta, 0.1);
    if (seconds <= 0) return;
    if (isDragged_) {
        const Vec2 speed = (position_ - lastPosition_) * (1 / seconds);
        // Smooths out uneven frames: at 60 frames per second, the velocity takes over a fifth of
        // the difference per frame.
        velocity = velocity + (speed - velocity) * std::min(1.f, seconds * 12);
        lastPosition_ = position_;
        return;
    }
    // While the view is held, elastic content doesn't spring back under the finger.
    const Vec2 overshoot = isHeld_ ? Vec2{} : Overshoot(position_);
    if (!isMoving_ && velocity == Vec2{} && overshoot == Vec2{}) return;
    Vec2 newPosition = position_;
    for (float Vec2::* axis : {&Vec2::x, &Vec2::y}) {
        float& speed = velocity.*axis;
        if (overshoot.*axis != 0 && elastic) {
            speed = 0;
            // The exponential makes the return independent of the frame rate: after 1/60 second,
            // about 82 of 100 units remain.
            const float remainingOvershoot = overshoot.*axis * std::exp(-kStiffness * seconds);
            newPosition.*axis += (std::abs(remainingOvershoot) < 0.25f ? 0 : remainingOvershoot) - overshoot.*axis;
        } else if (overshoot.*axis != 0) {
            speed = 0, newPosition.*axis -= overshoot.*axis;
        } else {
            speed *= std::pow(deceleration, seconds);
            newPosition.*axis += speed * seconds;
            if (std::abs(speed) < kMinSpeed) speed = 0;
        }
    }
    if (!elastic) newPosition = newPosition - Overshoot(newPosition);
    isMoving_ = velocity != Vec2{};
    SetContentAnchoredPosition(newPosition);
}

void ScrollView::SetContentAnchoredPosition(Vec2 position) {
    // Comes before the base call so that listeners find the content already moved.
    content->box.pos = position;
    Scroller::SetContentAnchoredPosition(position);
}

Vec2 ScrollView::ContentSize() const { return content ? SizeOf(*content) : Vec2{}; }

void ScrollView::Draw(DrawContext& context) {
    Box& box = content->box;
    box.pivot = {0, 1};  // positions the content by its top left corner
    // With both anchors on one edge, box.pos counts from that edge and the parent's size no longer
    // adds to the content's. An axis that doesn't scroll keeps its anchors and can still stretch.
    if (horizontal) box.anchor.min.x = box.anchor.max.x = 0;
    if (vertical) box.anchor.min.y = box.anchor.max.y = 1;
    box.pos = position_;
    Scroller::Draw(context);
}

}
