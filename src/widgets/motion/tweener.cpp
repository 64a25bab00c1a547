/*
 * Advances a progress value between 0 and 1, eases it and passes it to the derived class through
 * OnUpdate(). Play() sets the direction and enables the component; Update() then waits for the
 * delay, steps the progress and handles wrapping, reversal or the end according to the style.
 * Progress is stored before easing, so a tween can turn round midway without a jump.
 */
#include "widgets/motion/tweener.h"

#include "host/layout/operation.h"
#include "host/time/clock.h"

#include <numbers>

namespace velmorine {

using host::Clock;

void UITweener::Play(bool forward) { direction_ = forward ? 1 : -1, enabled = true; }

void UITweener::Toggle() { Play(progress_ > 0 ? direction_ < 0 : true); }

void UITweener::Reset() {
    progress_ = direction_ < 0 ? 1 : 0;
    Sample(progress_);
}

// Discards the callbacks of the previous run, so callers must attach theirs after this call. A
// duration of 0 or less shows the end state without calling any.
void UITweener::Restart(float seconds) {
    duration = seconds, progress_ = 0, style = Once;
    onFinished = {}, eventReceiver = nullptr, callWhenFinished.clear();
    Play(/*forward=*/true);
    if (duration > 0) return;
    progress_ = 1, Stop();
    Sample(progress_, /*isFinished=*/true);
}

void UITweener::Update() {
    const float realTimeStep = UpdateRealTimeDelta(), step = ignoreTimeScale ? realTimeStep : Clock::delta;
    // Counts the delay from the previous frame, so a tween without delay already moves in its
    // first update.
    if (!startTime_) startTime_ = Clock::realTime - Clock::realDelta + delay;
    if (Clock::realTime < *startTime_) return;
    // Without a duration, one millisecond covers the whole way.
    progress_ += direction_ * (duration > 0 ? step / duration : 1000 * step);
    if (style == Loop && progress_ > 1) progress_ -= std::floor(progress_);
    if (style == PingPong && (progress_ > 1 || progress_ < 0)) {
        // Reflects the overshoot at the end that was passed: 1.2 becomes 0.8 and -0.1 becomes 0.1.
        const float overshoot = progress_ > 1 ? progress_ - std::floor(progress_) : -progress_ - std::floor(-progress_);
        progress_ = progress_ > 1 ? 1 - overshoot : overshoot;
        direction_ = -direction_;
    }
    const bool hasEnded = style == Once && (progress_ > 1 || progress_ < 0);
    progress_ = std::clamp(progress_, 0.f, 1.f);
    if (hasEnded) Stop();  // stop first, because callbacks may restart the tween
    Sample(progress_, hasEnded);
    if (!hasEnded) return;
    const Ref<UITweener> self = this;
    if (const auto callback = onFinished) callback();
    if (self && eventReceiver) host::Send(*eventReceiver, callWhenFinished, {.sender = this});
}

static float Bounce(float progress) {
    constexpr float kSteepness = 7.5625f;
    if (progress < 0.363636f) return kSteepness * progress * progress;
    if (progress < 0.727272f) return kSteepness * (progress - 0.545454f) * (progress - 0.545454f) + 0.75f;
    if (progress < 0.90909f) return kSteepness * (progress - 0.818181f) * (progress - 0.818181f) + 0.9375f;
    return kSteepness * (progress - 0.9545454f) * (progress - 0.9545454f) + 0.984375f;
}

float UITweener::Ease(float value) const {
    constexpr float pi = std::numbers::pi_v<float>;
    switch (method) {
        case EaseIn: value = 1 - std::sin(pi / 2 * (1 - value)); return steeperCurves ? value * value : value;
        case EaseOut: value = std::sin(pi / 2 * value); return steeperCurves ? 1 - (1 - value) * (1 - value) : value;
        case EaseInOut: {
            // Subtracting a sine wave flattens both ends: 0.25 becomes about 0.09, while 0.5
            // stays. The steeper variant then squares the distance to the nearer end, which gives
            // about 0.017.
            value -= std::sin(2 * pi * value) / (2 * pi);
            if (!steeperCurves) return value;
            const float centered = 2 * value - 1, remaining = 1 - std::abs(centered);
            return std::copysign(1 - remaining * remaining, centered) * 0.5f + 0.5f;
        }
        case BounceIn: return Bounce(value);
        case BounceOut: return 1 - Bounce(1 - value);
        default: return value;
    }
}

void UITweener::Sample(float progress, bool isFinished) { OnUpdate(Ease(std::clamp(progress, 0.f, 1.f)), isFinished); }

}
