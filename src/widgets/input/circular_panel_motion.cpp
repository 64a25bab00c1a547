/*
 * Turns touches, scroll bar input and scroll requests into movement of a list. Press() claims one
 * touch, Drag() moves the list and gathers momentum, and the release hands that momentum to
 * StartMomentum(), after which LateUpdate() spends it frame by frame. Momentum is a distance still
 * to travel, which lets Page lists and animated scrolling aim at an exact position. The contents
 * component forwards its own object's touches to the panel.
 */
#include "host/canvas/canvas.h"
#include "widgets/input/circular_panel.h"

namespace velmorine {

using host::Vec2;

void UIDraggableCircularPanel::ScrollTo(float pos, bool isAnimated) {
    pos = CalcScrollBoundsDefault(pos);
    isAnimated ? SetAnimateScroll(pos) : SetScroll(pos, /*force=*/true);
}

void UIDraggableCircularPanel::SetAnimateScroll(float pos) {
    Refresh();
    StartMomentum(pos - CurrentScrollPosition_);
}

// Stays 0.4 entries below the limit, because CalcNextPagePos() then rounds to the nearest entry.
float UIDraggableCircularPanel::LimitPageMove(float moveCount) const {
    const float limit = std::max(PageMoveLimit, 1.f) - 0.4f;
    return std::clamp(moveCount, -limit, limit);
}

// With ItemSize 100, PageMoveLimit 1 and position 200, a moveCount of 3 is cut to 0.6, giving 260,
// which rounds to 300 before the bounds apply. Without an entry size there is nothing to snap to,
// so the position stays.
float UIDraggableCircularPanel::CalcNextPagePos(float moveCount) const {
    if (ItemSize <= 0) return CurrentScrollPosition_;
    const float pos = CurrentScrollPosition_ + LimitPageMove(moveCount) * ItemSize;
    return CalcScrollBounds(float(ItemSize) * FloatToInt((pos + ItemSize * 0.5f) / ItemSize));
}

// Replaces a free momentum with the distance to an entry. In a loop of 1000 with ItemSize 100, a
// move of 0.6 from 900 rounds to 1000. If the bounds turn that into 0, the distance of -900 is
// 0.96 loops short of the intended 60, so one loop is added and the result is 100.
float UIDraggableCircularPanel::CalcDragPageMomentum(float momentum) const {
    if (ItemSize <= 0) return 0;
    const float moveCount = momentum / ItemSize, distance = CalcNextPagePos(moveCount) - CurrentScrollPosition_;
    if (ListAlgorithm != Circular || LoopLength() <= 0) return distance;
    // If the new position has wrapped around, corrects the distance to match the intended move.
    return distance - LoopLength() * std::nearbyint((distance - LimitPageMove(moveCount) * ItemSize) / LoopLength());
}

float UIDraggableCircularPanel::CalcDragMomentumAccum(float accum, float accel) const {
    // The power needs the absolute value, because std::pow() gives NaN for a negative base with a
    // fractional exponent. -4 with an `accel` of 1.5 becomes -8.
    return std::abs(accum) < 1 ? accum : std::copysign(std::pow(std::abs(accum), accel), accum);
}

float UIDraggableCircularPanel::CalcDragAccumulate(float momentum) const {
    const float dragDistance = DragMomentumAccum_ * DragMomentumAccumulateScale;
    return momentum + CalcDragMomentumAccum(dragDistance, DragMomentumAccumulateAcceleration);
}

float UIDraggableCircularPanel::CalcDragMomentumAll(float momentum) const {
    // The accumulated drag has to be added before the page calculation, or the list could stop
    // between two entries.
    momentum = CalcDragAccumulate(momentum);
    return DragAlgorithm == Page ? CalcDragPageMomentum(momentum) : momentum;
}

// The first touch owns the drag until its release. The release checks only the id, so a panel that
// was locked or disabled during the drag still lets go of the touch.
void UIDraggableCircularPanel::Press(bool isPressed) {
    const MouseOrTouch& touch = *UICamera::currentTouch;
    if (isPressed) {
        if (DragId_ || IsLock || !enabled || !object().isActive()) return;
        DragId_ = touch.id, IsDragHold_ = DragHoldDistance > 0;
        DragMomentum_ = DragAlgorithm == Page ? CalcDragPageMomentum(DragMomentum_) : 0;
        DragMomentumTimeScaleCurrent_ = 1, DragMomentumAccum_ = 0;
        DragHitPos_ = host::Canvas::Get().ToUnits(touch.pos);
        OnEventDragStart();
    } else if (DragId_ == touch.id) {
        DragId_.reset();
        StartMomentum(CalcDragMomentumAll(DragMomentum_));
        OnEventDragEnd();
        if (!IsDragHold_) OnEventDragSucceed();
    }
}

void UIDraggableCircularPanel::Drag() {
    MouseOrTouch& touch = *UICamera::currentTouch;
    if (IsLock || !enabled || !object().isActive() || DragId_ != touch.id || !BasePositionTransfrom) return;
    touch.clickNotification = MouseOrTouch::BasedOnDelta;
    const Vec2 pos = host::Canvas::Get().ToUnits(touch.pos);
    Vec2 movement = DragHitPos_ - pos;
    // DragHitPos_ stays at the press position during the hold, so small moves add up. The hold
    // distance is then taken off to avoid a jump: a horizontal movement of 14 with a
    // DragHoldDistance of 10 counts as 4.
    if (IsDragHold_) {
        if (std::hypot(movement.x, movement.y) < DragHoldDistance) return;
        IsDragHold_ = false;
        movement.x = std::copysign(std::max(std::abs(movement.x) - DragHoldDistance, 0.f), movement.x);
    }
    DragHitPos_ = pos;
    if (movement == Vec2{}) return;
    const host::Affine localToRoot = BasePositionTransfrom->worldPlacement().localToRoot;
    // Adding the origin before the inverse cancels the translation, which leaves the movement
    // along the panel's own x axis even if it is rotated or scaled.
    const float step = localToRoot.ApplyInverse(localToRoot.origin + movement).x;
    DragMomentum_ = (DragMomentum_ + step * DragMomentumAmount) * std::clamp(DragMomentumTimeScaleCurrent_, 0.f, 1.f);
    DragMomentumTimeScaleCurrent_ *= DragMomentumTimeScale;
    DragMomentumAccum_ += step;
    SetScroll(CurrentScrollPosition_ + step * DragFixedScale);
    OnEventDragging();
}

void UIDraggableCircularPanel::LateUpdate() {
    const float seconds = UpdateRealTimeDelta();
    // The spring must not interfere while a Page list is still moving towards an entry.
    const bool isMovingToPage = DragAlgorithm == Page && DragMomentum_ != 0;
    if (SpringTargetPosition_ && !DragId_ && !isMovingToPage) {
        const float target = *SpringTargetPosition_;
        // The clamp keeps a long frame from overshooting the target.
        const float step = (target - CurrentScrollPosition_) * std::clamp(SpringSpeed * seconds, 0.f, 1.f);
        SetScroll(std::abs(step) <= 0.001f ? FloatToInt(target) : CurrentScrollPosition_ + step);
    }
    if (DragMomentum_ != 0 && !DragId_) {
        float step = DragMomentum_ * std::clamp(DragMomentumUpdateStrength * seconds, 0.f, DragMomentumUpdateSpeed_);
        // What leaves the momentum is added to the position, so their sum, the destination, stays
        // the same at any frame rate.
        DragMomentum_ -= step;
        const float remainingFraction = DragMomentumUpdateStart_ != 0 ? DragMomentum_ / DragMomentumUpdateStart_ : 1;
        // Caps the share spent per frame, falling towards the minimum as the glide runs out: with
        // 50 of 200 left and a minimum of 0.2, the cap is 0.2 + 0.8 * 0.25 = 0.4.
        DragMomentumUpdateSpeed_ =
            std::lerp(DragMomentumUpdateSpeedMinimum, 1.f, std::clamp(remainingFraction, 0.f, 1.f));
        float pos = CurrentScrollPosition_ + step;
        if (std::abs(DragMomentum_) <= DragMomentumStopDistance) {
            pos = FloatToInt(pos + DragMomentum_);
            StopDragAnimation();
        }
        SetScroll(pos);
    }
    if (!ScrollBar || ShowScrollBars == Always) return;
    const bool isVisible = IsScrollEnabled() && (ShowScrollBars != WhenDragging || (DragId_ && !IsDragHold_));
    const float oldAlpha = ScrollBar->alpha(), alpha = std::clamp(oldAlpha + (isVisible ? 6 : -3) * seconds, 0.f, 1.f);
    if (alpha != oldAlpha) ScrollBar->SetAlpha(alpha);
}

void UIDraggableCircularPanel::UpdateScrollBar() {
    if (!ScrollBar) return;
    // SetScrollValue() calls onChange immediately if the value changes. The flag makes
    // OnScrollBar() ignore that, so the list isn't scrolled by its own update.
    IgnoreScrollBarCallbacks_ = true;
    ScrollBar->SetScrollValue(IsScrollEnabled() ? NormalizedPos() : 0);
    IgnoreScrollBarCallbacks_ = false;
}

void UIDraggableCircularPanel::OnScrollBar(float value) {
    if (IgnoreScrollBarCallbacks_) return;
    if (!std::exchange(IsScrollBarPress_, true)) {
        StopDragAnimation();
        OnScrollStartAndStop(false);
    }
    SetNormalizedPos(value);
}

void UIDraggableCircularPanel::OnScrollBarPressEnd() {
    IsScrollBarPress_ = false;
    OnScrollStartAndStop(true);
    StartMomentum(DragAlgorithm == Page ? CalcDragPageMomentum(DragMomentum_) : DragMomentum_);
}

void UIDraggableCircularPanelContents::OnCreated() {
    if (!panel || draggableCircularPanel) return;
    host::SceneObject& panelObject = panel->object();
    draggableCircularPanel = panelObject.Get<UIDraggableCircularPanel>();
    if (!draggableCircularPanel) draggableCircularPanel = panelObject.Add<UIDraggableCircularPanel>();
    panel = nullptr;
}

void UIDraggableCircularPanelContents::OnPress(bool isPressed) {
    // Releases pass even while disabled, or the panel would keep its DragId_ and refuse later
    // presses.
    if ((enabled || !isPressed) && !block_ && draggableCircularPanel) draggableCircularPanel->Press(isPressed);
}

void UIDraggableCircularPanelContents::OnDrag() {
    if (!enabled || !draggableCircularPanel) return;
    draggableCircularPanel->Drag();
    UICamera::currentTouch->pressed = draggableCircularPanel->object();
    // The other components on this object are told of a release, since the panel takes over the
    // touch. Without block_, that release would also reach the panel and end the drag.
    block_ = true;
    UICamera::Notify(&object(), "OnPress", {.number = 0});
    block_ = false;
}

}
