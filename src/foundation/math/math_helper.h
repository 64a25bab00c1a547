#pragma once
#include <functional>
#include <string>

namespace velmorine {

struct Point2 {
    int x = 0, y = 0;
    std::string ToString() const;  // returns text such as "{x:3, y:-4}"
    friend bool operator==(Point2, Point2) = default;
    friend Point2 operator+(Point2 a, Point2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Point2 operator-(Point2 a, Point2 b) { return {a.x - b.x, a.y - b.y}; }
};

struct Point2f {
    float x = 0, y = 0;
    Point2f() = default;
    Point2f(float x, float y) : x(x), y(y) {}
    Point2f(Point2 p) : x(p.x), y(p.y) {}
    // Rounds towards zero.
    static Point2 ToPoint2(Point2f p) { return {static_cast<int>(p.x), static_cast<int>(p.y)}; }
    std::string ToString() const;
    friend bool operator==(Point2f, Point2f) = default;
    friend Point2f operator+(Point2f a, Point2f b) { return {a.x + b.x, a.y + b.y}; }
    friend Point2f operator-(Point2f a, Point2f b) { return {a.x - b.x, a.y - b.y}; }
    friend Point2f operator*(Point2f a, float s) { return {a.x * s, a.y * s}; }
};

namespace MathHelper {

// Returns a progress value that changes steadily over time, from `nextProgressPrev` to `nextProgressTarget`.
float CalculateATS(double currentTime, double startTime, float manualTime, float nextProgressTarget,
                   float nextProgressPrev);

// Returns the seconds since the game started. The app replaces this function with the engine's clock.
inline std::function<double()> RealTime = [] { return 0.0; };
// Uses the current time, or `startTime` if that is later.
float CalculateATS(double startTime, float manualTime, float nextProgressTarget, float nextProgressPrev);

// Returns the point at `progress` between `start` (0) and `end` (1).
Point2f Translate(Point2f start, Point2f end, float progress);
// Moves from `position` towards `target` by `distance`, but not beyond `target`. With `snapToTarget`, also returns
// `target` if the square of the distance between the two points is at most `distance`.
Point2f Translate4Fixed(Point2f position, Point2f target, float distance, bool snapToTarget);

// Angles are in degrees: 0 is the positive y direction, and 90 the positive x direction.
float DirToAngle(Point2f dir);
float ToPositiveAngle(float angle);
bool ContainsAngle(float min, float max, float value);  // the range can wrap around, as in 350 to 10

}
}
