#include "foundation/math/math_helper.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace velmorine {

std::string Point2::ToString() const { return fmt::format("{{x:{}, y:{}}}", x, y); }
std::string Point2f::ToString() const { return fmt::format("{{x:{}, y:{}}}", x, y); }

namespace MathHelper {

float CalculateATS(double currentTime, double startTime, float manualTime, float nextProgressTarget,
                   float nextProgressPrev) {
    const double duration = manualTime * nextProgressTarget;
    const double remainingFraction = duration > 0 ? std::max(1 - (currentTime - startTime) / duration, 0.0) : 0;
    return nextProgressTarget + (nextProgressPrev - nextProgressTarget) * remainingFraction;
}

float CalculateATS(double startTime, float manualTime, float nextProgressTarget, float nextProgressPrev) {
    return CalculateATS(std::max(RealTime(), startTime), startTime, manualTime, nextProgressTarget, nextProgressPrev);
}

Point2f Translate(Point2f start, Point2f end, float progress) {
    return progress >= 1 ? end : start + (end - start) * std::max(progress, 0.f);
}

Point2f Translate4Fixed(Point2f position, Point2f target, float distance, bool snapToTarget) {
    const Point2f offset = target - position;
    const float length = std::hypot(offset.x, offset.y);
    if (length <= distance || (snapToTarget && length * length <= distance)) return target;
    return position + offset * (distance / length);
}

float DirToAngle(Point2f dir) { return std::atan2(dir.x, dir.y) * 57.29578f; }

float ToPositiveAngle(float angle) {
    return angle < 0 ? std::fmod(angle, 360.f) + 360 : angle >= 360 ? std::fmod(angle, 360.f) : angle;
}

bool ContainsAngle(float min, float max, float value) {
    return min > max ? value >= min || value <= max : value >= min && value <= max;
}

}
}
