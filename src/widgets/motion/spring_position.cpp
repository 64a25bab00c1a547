#include "widgets/motion/spring_position.h"

#include "host/layout/operation.h"
#include "host/time/clock.h"
#include "widgets/math.h"

namespace velmorine {

using host::Vec2;

SpringPosition& SpringPosition::Begin(host::SceneObject& object, Vec2 target, float strength) {
    auto* spring = object.Get<SpringPosition>();
    if (!spring) spring = &object.Add<SpringPosition>();
    if (!spring->enabled) spring->near_ = 0;
    spring->target = target, spring->strength = strength, spring->onFinished = {}, spring->enabled = true;
    return *spring;
}

void SpringPosition::Update() {
    const Vec2 from = worldSpace ? object().worldPosition() : object().box.pos;
    const auto distance = [&](Vec2 at) { return std::hypot(target.x - at.x, target.y - at.y); };
    if (near_ == 0) near_ = 0.001f * distance(from);
    const float realStep = UpdateRealTimeDelta();
    Vec2 at = WidgetMath::SpringLerp(from, target, strength, ignoreTimeScale ? realStep : host::Clock::delta);
    const bool isThere = distance(at) <= near_;
    if (isThere) at = target;
    worldSpace ? object().SetWorldPosition(at) : void(object().box.pos = at);
    if (!isThere) return;
    enabled = false, near_ = 0;
    const Ref<SpringPosition> self = this;
    if (const auto finished = onFinished) finished();
    if (self && eventReceiver) host::Send(*eventReceiver, callWhenFinished, {.sender = this});
}

}
