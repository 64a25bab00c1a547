#pragma once
#include "foundation/math/math_helper.h"

#include <vector>

namespace velmorine {

// The geometry of the play field, a road in perspective. Its lines run from one vanishing point to the bottom line, and
// notes move along the centre lines between them. Coordinates are in layout units, with y pointing up.
struct Perspective2dSettings {
    float Top = 0;     // y of the vanishing point
    float Bottom = 0;  // y of the bottom line; 0 disables the geometry
    float Degree = 0;  // angle between the road's edge and the bottom line, more than 0 and less than 90
    int Count = 0;     // number of lines
    float Acceleration = 1;
    bool IsDivide = false;  // also spaces an odd number of lines evenly
    static void VisitFields(auto& visit) {
        using Self = Perspective2dSettings;
        visit("Top", &Self::Top), visit("Bottom", &Self::Bottom), visit("Degree", &Self::Degree);
        visit("Count", &Self::Count), visit("Acceleration", &Self::Acceleration), visit("IsDivide", &Self::IsDivide);
    }

    void Recalculate();  // call after changing the values above

    // These lists are empty while the geometry is disabled.
    Point2f TopPos;
    std::vector<Point2f> BottomPos, TopToBottom, BottomToTop;
    std::vector<Point2f> BottomCenPos, TopToBottomCen, BottomCenToTop;  // for the centre lines (one fewer than lines)
    int CenCount = 0;
    bool IsEnabled() const { return !BottomPos.empty(); }

    // `y01` runs from 0 at the vanishing point to 1 at the bottom line. In the SampleBottom… functions, it runs the
    // other way. Values outside this range are allowed.
    float ToAcceleration(float y01) const;  // 0 if `y01` is negative
    Point2f SampleTopToBottom(int i, float y01) const { return TopPos + TopToBottom[i] * y01; }
    Point2f SampleBottomToTop(int i, float y01) const { return BottomPos[i] + BottomToTop[i] * y01; }
    Point2f SampleTopToBottomCen(int i, float y01) const { return TopPos + TopToBottomCen[i] * y01; }
    Point2f SampleBottomCenToTop(int i, float y01) const { return BottomCenPos[i] + BottomCenToTop[i] * y01; }
};

// Arcs of a circle. `Theta` values are in radians.
struct Perspective2dSphereSettings {
    struct DegreeInfo {
        float DegreeStart = 0, DegreeEnd = 0, DegreeCenter = 0;
        float ThetaStart = 0, ThetaEnd = 0, ThetaCenter = 0;
        Point2f PosStart, PosEnd, PosCenter;
        static void VisitFields(auto& visit) {
            visit("DegreeStart", &DegreeInfo::DegreeStart), visit("DegreeEnd", &DegreeInfo::DegreeEnd);
        }
    };
    Point2f Center;
    float Radius = 0;
    std::vector<DegreeInfo> Degrees;  // leave empty for a full circle

    void Recalculate();  // call after changing the values above
    int Count() const { return static_cast<int>(Degrees.size()); }

    static float NormalizeDegree(float degree);              // maps an angle to the range from 0 to 360
    static float LerpDegree(float from, float to, float t);  // always towards larger angles, wrapping around at 360
    static Point2f RadToDirection(float theta);
    static Point2f DegreeToDirection(float degree);
    static Point2f RadToPos(float theta, Point2f center, float radius);
    static Point2f DegreeToPos(float degree, Point2f center, float radius);
    static Point2f LerpDegreePos(float from, float to, float t, Point2f center, float radius);
    Point2f RadToPos(float theta) const { return RadToPos(theta, Center, Radius); }
    Point2f DegreeToPos(float degree) const { return DegreeToPos(degree, Center, Radius); }
    Point2f LerpDegreePos(float from, float to, float t) const { return LerpDegreePos(from, to, t, Center, Radius); }
};

}
