#include "host/canvas/scroll_view.h"

namespace velmorine::host {

static constexpr float kStiffness = 12;  // how fast the content returns from beyond an end
static constexpr float kSlowest = 5;     // units per second; anything slower stops
static constexpr float kPull = 0.55f;    // how far the content follows a finger beyond an end

Vec2 Scroller::ViewSize() const { return SizeOf(object()); }

Vec2 Scroller::Overshoot(Vec2 position) const {
    const Vec2 view = ViewSize(), content = ContentSize();
    const Vec2 room{std::max(0.f, content.x - view.x), std::max(0.f, content.y - view.y)};
    return {position.x - std::clamp(position.x, -room.x, 0.f), position.y - std::clamp(position.y, 0.f, room.y)};
}

void Scroller::SetContentAnchoredPosition(Vec2 position) {
    if (position == position_) return;
    position_ = position;
    if (auto call = scroll) call();
    scrolled(normalizedPosition());
}

Vec2 Scroller::normalizedPosition() const {
    const Vec2 room = ContentSize() - ViewSize();
    return {room.x > 0 ? -position_.x / room.x : 0, room.y > 0 ? 1 - position_.y / room.y : vertical};
}

void Scroller::SetNormalizedPosition(Vec2 position) {
    const Vec2 room = ContentSize() - ViewSize();
    velocity = {};
    SetContentAnchoredPosition({-position.x * std::max(0.f, room.x), (1 - position.y) * std::max(0.f, room.y)});
}

void Scroller::Draw(Place& place) {
    Touchable::Draw(place);
    pixelsPerUnit_ = std::hypot(place.toScreen.y.x, place.toScreen.y.y);
    place.clip = place.clip.Cut(place.OnScreen());
    const Vec2 view = ViewSize(), content = ContentSize(), part = normalizedPosition();
    auto show = [](Scrollbar* bar, float size, float value) {
        if (!bar) return;
        bar->size = std::clamp(size, 0.05f, 1.f);
        bar->SetQuietly(value);
        bar->object().visible = size < 1;
    };
    show(scrollbar, content.y > 0 ? view.y / content.y : 1, part.y);
    show(horizontalScrollbar, content.x > 0 ? view.x / content.x : 1, part.x);
}

void Scroller::Started() {
    if (scrollbar) scrollbar->vertical = true;
    if (scrollbar)
        scrollbar->changed.Add([this](float value) { SetNormalizedPosition({normalizedPosition().x, value}); }, this);
    if (horizontalScrollbar)
        horizontalScrollbar->changed.Add(
            [this](float value) { SetNormalizedPosition({value, normalizedPosition().y}); }, this);
}

bool Scroller::TakesDrags(Vec2 way) const { return std::abs(way.x) > std::abs(way.y) ? horizontal : vertical; }

void Scroller::OnBeginDrag(const Pointer&) { dragged_ = true, pulled_ = before_ = position_; }

void Scroller::OnDrag(const Pointer& pointer) {
    const Vec2 step = pointer.step * (1 / pixelsPerUnit_);
    if (horizontal) pulled_.x += step.x;
    if (vertical) pulled_.y += step.y;
    const Vec2 over = Overshoot(pulled_), view = ViewSize();
    auto held = [&](float over, float view) {  // the further it is pulled, the stronger the resistance
        return !elastic || view <= 0 ? over : over - over / (1 + std::abs(over) * kPull / view) * kPull;
    };
    SetContentAnchoredPosition(pulled_ - Vec2{held(over.x, view.x), held(over.y, view.y)});
}

void Scroller::OnEndDrag(const Pointer&) {
    dragged_ = false, moving_ = true;
    if (!inertia) velocity = {};
}

void Scroller::OnWheel(float steps) {
    const Vec2 way = vertical ? Vec2{0, -steps * wheelStep} : Vec2{steps * wheelStep, 0};
    velocity = {};
    SetContentAnchoredPosition(position_ + way - Overshoot(position_ + way));
}

void Scroller::LateUpdate() {
    const float seconds = std::min(Clock::realDelta, 0.1);
    if (seconds <= 0) return;
    if (dragged_) {
        const Vec2 speed = (position_ - before_) * (1 / seconds);
        velocity = velocity + (speed - velocity) * std::min(1.f, seconds * 12);
        before_ = position_;
        return;
    }
    const Vec2 over = held_ ? Vec2{} : Overshoot(position_);
    if (!moving_ && velocity == Vec2{} && over == Vec2{}) return;
    Vec2 next = position_;
    for (float Vec2::* along : {&Vec2::x, &Vec2::y}) {
        float& speed = velocity.*along;
        if (over.*along != 0 && elastic) {
            speed = 0;
            const float left = over.*along * std::exp(-kStiffness * seconds);
            next.*along += (std::abs(left) < 0.25f ? 0 : left) - over.*along;
        } else if (over.*along != 0) {
            speed = 0, next.*along -= over.*along;
        } else {
            speed *= std::pow(deceleration, seconds);
            next.*along += speed * seconds;
            if (std::abs(speed) < kSlowest) speed = 0;
        }
    }
    if (!elastic) next = next - Overshoot(next);
    moving_ = velocity != Vec2{};
    SetContentAnchoredPosition(next);
}

void ScrollView::SetContentAnchoredPosition(Vec2 position) {
    content->box.pos = position;
    Scroller::SetContentAnchoredPosition(position);
}

Vec2 ScrollView::ContentSize() const { return content ? SizeOf(*content) : Vec2{}; }

void ScrollView::Draw(Place& place) {
    Box& box = content->box;
    box.pivot = {0, 1};  // the content is attached to the top left corner, along the directions in which it scrolls
    if (horizontal) box.anchor.min.x = box.anchor.max.x = 0;
    if (vertical) box.anchor.min.y = box.anchor.max.y = 1;
    box.pos = position_;
    Scroller::Draw(place);
}

}
