#pragma once
#include <functional>
#include <string>

namespace velmorine {

struct Point2 {
    int x = 0, y = 0;
    std::string ToString() const;  // "{x:3, y:-4}"
    friend bool operator==(Point2, Point2) = default;
    friend Point2 operator+(Point2 a, Point2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Point2 operator-(Point2 a, Point2 b) { return {a.x - b.x, a.y - b.y}; }
};

struct Point2f {
    float x = 0, y = 0;
    Point2f() = default;
    Point2f(float x, float y) : x(x), y(y) {}
    Point2f(Point2 p) : x(p.x), y(p.y) {}
    static Point2 ToPoint2(Point2f p) { return {static_cast<int>(p.x), static_cast<int>(p.y)}; }  // drops the decimals
    std::string ToString() const;
    friend bool operator==(Point2f, Point2f) = default;
    friend Point2f operator+(Point2f a, Point2f b) { return {a.x + b.x, a.y + b.y}; }
    friend Point2f operator-(Point2f a, Point2f b) { return {a.x - b.x, a.y - b.y}; }
    friend Point2f operator*(Point2f a, float s) { return {a.x * s, a.y * s}; }
};

namespace MathHelper {

// Simulates progress for a loading screen. It rises linearly from `nextProgressPrev` to `nextProgressTarget` within
// manualTime * nextProgressTarget seconds.
float CalculateATS(double currentTime, double startTime, float manualTime, float nextProgressTarget,
                   float nextProgressPrev);

inline std::function<double()> RealTime = [] { return 0.0; };  // seconds since the engine started
// Calculates the progress at the current time. Before `startTime`, it is `nextProgressPrev`.
float CalculateATS(double startTime, float manualTime, float nextProgressTarget, float nextProgressPrev);

// A point between `cur` and `dest`; `progress` is 0 to 1.
Point2f Translate(Point2f cur, Point2f dest, float progress);
Point2f Translate4Fixed(Point2f cur, Point2f dest, float power, bool clamp);  // moves by `power`, but not past `dest`

// Angles are in degrees, measured from the positive y axis towards the positive x axis.
float DirToAngle(Point2f dir);
float ToPositiveAngle(float angle);
bool ContainsAngle(float min, float max, float value);  // whether `value` is in the range, which may wrap around at 360

}
}
