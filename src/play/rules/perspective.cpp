/*
 * Calculates the points of the road that notes move along, and of arcs on a circle. Each
 * Recalculate turns settings into stored points, which sampling only reads, so it must run first
 * and again after a change. The circle helpers build on each other: angles are normalised and
 * interpolated in degrees, then converted to radians and to a position.
 */
#include "play/rules/perspective.h"

#include <cmath>

namespace velmorine {

static constexpr float kDegToRad = 0.017453292f;

void Perspective2dSettings::Recalculate() {
    BottomPos.clear(), TopToBottom.clear(), BottomToTop.clear();
    BottomCenPos.clear(), TopToBottomCen.clear(), BottomCenToTop.clear();
    CenCount = 0;
    // The lists have been cleared by now, so unusable settings leave the geometry disabled. The
    // negated test also rejects NaN.
    if (Bottom == 0 || Count <= 0 || !(Degree > 0 && Degree < 90)) return;

    TopPos = {0, Top};
    const float halfWidth = (Top - Bottom) / std::tan(Degree * kDegToRad);
    const int leftLineCount = Count / 2, firstRightLine = leftLineCount + Count % 2;
    // With a half width of 600 and 5 lines, the inset is 600 / 3 * 0.5 = 100 and the lines lie at
    // -500, -200, 0, 200 and 500. With IsDivide they lie at -500, -250, 0, 250 and 500.
    const float edgeInset = halfWidth / static_cast<float>(firstRightLine) * 0.5f;
    const auto bottomXOfLine = [&](int i) {
        if (IsDivide && Count > 1)
            return (edgeInset - halfWidth) * (1 - 2 * static_cast<float>(i) / static_cast<float>(Count - 1));
        if (i < leftLineCount)
            return edgeInset - halfWidth * (1 - static_cast<float>(i) / static_cast<float>(leftLineCount));
        if (i < firstRightLine) return 0.f;
        return halfWidth * static_cast<float>(i - firstRightLine + 1) / static_cast<float>(leftLineCount) - edgeInset;
    };
    for (int i = 0; i < Count; ++i) BottomPos.push_back({bottomXOfLine(i), Bottom});
    CenCount = Count - 1;
    for (int i = 0; i < CenCount; ++i) BottomCenPos.push_back((BottomPos[i] + BottomPos[i + 1]) * 0.5f);
    for (auto pos : BottomPos) TopToBottom.push_back(pos - TopPos), BottomToTop.push_back(TopPos - pos);
    for (auto pos : BottomCenPos) TopToBottomCen.push_back(pos - TopPos), BottomCenToTop.push_back(TopPos - pos);
}

// The clamp is needed because `pow` gives NaN for a negative base with a fractional exponent. With
// an acceleration of 2, 0.5 becomes 0.25, while 0 and 1 stay as they are.
float Perspective2dSettings::ToAcceleration(float y01) const { return std::pow(std::max(y01, 0.f), Acceleration); }

void Perspective2dSphereSettings::Recalculate() {
    const bool isFullCircle = Degrees.empty();
    // The arc stops short of 360, which NormalizeDegree would turn into 0.
    if (isFullCircle) Degrees = {{.DegreeStart = 0, .DegreeEnd = 359.99f}};
    for (auto& arc : Degrees) {
        arc.DegreeCenter = isFullCircle ? 180 : LerpDegree(arc.DegreeStart, arc.DegreeEnd, 0.5f);
        arc.ThetaStart = arc.DegreeStart * kDegToRad, arc.PosStart = RadToPos(arc.ThetaStart);
        arc.ThetaEnd = arc.DegreeEnd * kDegToRad, arc.PosEnd = RadToPos(arc.ThetaEnd);
        arc.ThetaCenter = arc.DegreeCenter * kDegToRad, arc.PosCenter = RadToPos(arc.ThetaCenter);
    }
}

float Perspective2dSphereSettings::NormalizeDegree(float degree) {
    degree = std::fmod(degree, 360.f);
    return degree < 0 ? degree + 360 : degree;
}

float Perspective2dSphereSettings::LerpDegree(float from, float to, float t) {
    from = NormalizeDegree(from), to = NormalizeDegree(to);
    // From 350 to 10 with t = 0.5 gives 350 + (370 - 350) * 0.5 = 360, which becomes 0. Two equal
    // angles span a full turn.
    return from < to ? from + (to - from) * t : NormalizeDegree(from + (to + 360 - from) * t);
}

Point2f Perspective2dSphereSettings::RadToDirection(float theta) { return {std::cos(theta), std::sin(theta)}; }
Point2f Perspective2dSphereSettings::DegreeToDirection(float degree) { return RadToDirection(degree * kDegToRad); }
Point2f Perspective2dSphereSettings::RadToPos(float theta, Point2f center, float radius) {
    return center + RadToDirection(theta) * radius;
}
Point2f Perspective2dSphereSettings::DegreeToPos(float degree, Point2f center, float radius) {
    return RadToPos(degree * kDegToRad, center, radius);
}
Point2f Perspective2dSphereSettings::LerpDegreePos(float from, float to, float t, Point2f center, float radius) {
    return DegreeToPos(LerpDegree(from, to, t), center, radius);
}

}
