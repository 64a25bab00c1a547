/*
 * Moves an object a fraction of the remaining distance per update, so it slows down as it nears
 * the target. Begin() sets up or redirects the motion, and Update() carries it out, snaps to the
 * target when close enough and then notifies the listeners. The spring is disabled before it
 * notifies them, so a callback can start the next move.
 */
#include "widgets/motion/spring_position.h"

#include "host/layout/operation.h"
#include "host/time/clock.h"
#include "widgets/math.h"

namespace velmorine {

using host::Vec2;

SpringPosition& SpringPosition::Begin(host::SceneObject& object, Vec2 target, float strength) {
    auto* spring = object.Get<SpringPosition>();
    if (!spring) spring = &object.Add<SpringPosition>();
    // Drops a threshold left over from an interrupted move; a spring that is still running keeps
    // its own.
    if (!spring->enabled) spring->arrivalDistance_ = 0;
    spring->target = target, spring->strength = strength, spring->onFinished = {}, spring->enabled = true;
    return *spring;
}

void SpringPosition::Update() {
    const Vec2 oldPos = worldSpace ? object().worldPosition() : object().box.pos;
    const auto distanceToTarget = [&](Vec2 pos) { return std::hypot(target.x - pos.x, target.y - pos.y); };
    // A move of 200 units counts as finished within 0.2 units of the target.
    if (arrivalDistance_ == 0) arrivalDistance_ = 0.001f * distanceToTarget(oldPos);
    const float realTimeStep = UpdateRealTimeDelta();
    Vec2 newPos = WidgetMath::SpringLerp(oldPos, target, strength, ignoreTimeScale ? realTimeStep : host::Clock::delta);
    const bool hasArrived = distanceToTarget(newPos) <= arrivalDistance_;
    if (hasArrived) newPos = target;
    worldSpace ? object().SetWorldPosition(newPos) : void(object().box.pos = newPos);
    if (!hasArrived) return;
    enabled = false, arrivalDistance_ = 0;
    const Ref<SpringPosition> self = this;
    // Calls a copy, because the callback may call Begin(), which clears `onFinished`. It may also
    // destroy this component, hence the check of `self` afterwards.
    if (const auto callback = onFinished) callback();
    if (self && eventReceiver) host::Send(*eventReceiver, callWhenFinished, {.sender = this});
}

}
