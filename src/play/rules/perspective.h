#pragma once
#include "foundation/math/math_helper.h"

#include <vector>

namespace velmorine {

// The play field is a road that runs away from the player: straight lines from one vanishing point to their feet on the
// bottom line. Notes run on the mid-lines between them. Units are those of the layouts, y points up.
struct Perspective2dSettings {
    float Top = 0;     // y of the vanishing point
    float Bottom = 0;  // y of the bottom line; 0 switches the geometry off
    float Degree = 0;  // between the outermost line and the bottom line, above 0 and below 90
    int Count = 0;     // of lines
    float Acceleration = 1;
    bool IsDivide = false;  // spread evenly between the outermost two, for an odd count as well
    static void Fields(auto& f) {
        using T = Perspective2dSettings;
        f("Top", &T::Top), f("Bottom", &T::Bottom), f("Degree", &T::Degree), f("Count", &T::Count);
        f("Acceleration", &T::Acceleration), f("IsDivide", &T::IsDivide);
    }

    void SetUp();  // after the values above have changed

    // These are empty while the geometry is off.
    Point2f TopPos;
    std::vector<Point2f> BottomPos, TopToBottom, BottomToTop;
    std::vector<Point2f> BottomCenPos, TopToBottomCen, BottomCenToTop;  // of the mid-lines: one less
    int CenCount = 0;
    bool IsEnabled() const { return !BottomPos.empty(); }

    // A position is 0 at the vanishing point and 1 at the bottom line, or the other way round, and may lie beyond.
    float ToAcceleration(float y01) const;  // 0 for what lies before the vanishing point
    Point2f SampleTopToBottom(int i, float y01) const { return TopPos + TopToBottom[i] * y01; }
    Point2f SampleBottomToTop(int i, float y01) const { return BottomPos[i] + BottomToTop[i] * y01; }
    Point2f SampleTopToBottomCen(int i, float y01) const { return TopPos + TopToBottomCen[i] * y01; }
    Point2f SampleBottomCenToTop(int i, float y01) const { return BottomCenPos[i] + BottomCenToTop[i] * y01; }
};

// The same for a circle: ranges of angles, in degrees.
struct Perspective2dSphereSettings {
    struct DegreeInfo {
        float DegreeStart = 0, DegreeEnd = 0, DegreeCenter = 0;
        float ThetaStart = 0, ThetaEnd = 0, ThetaCenter = 0;
        Point2f PosStart, PosEnd, PosCenter;
        static void Fields(auto& f) {
            f("DegreeStart", &DegreeInfo::DegreeStart), f("DegreeEnd", &DegreeInfo::DegreeEnd);
        }
    };
    Point2f Center;
    float Radius = 0;
    std::vector<DegreeInfo> Degrees;  // none stands for the whole circle

    void SetUp();  // after the values above have changed
    int Count() const { return static_cast<int>(Degrees.size()); }

    static float NormalizeDegree(float degree);              // from 0, below 360
    static float LerpDegree(float from, float to, float t);  // upwards, past 360 if need be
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
