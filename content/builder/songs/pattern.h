#pragma once
#include <string>
#include <vector>

namespace velmorine::content {

// A constant such as "0.8", or a gradual change such as "0.5>0.9".
struct Ramp {
    double from, to;
    explicit Ramp(const std::string& text);
    double At(double position) const { return from + (to - from) * position; }
};

// Returns the pattern of each bar. "A*3 B" repeats A A A B, and patterns after "//" are played at the end of the
// section.
std::vector<std::string> ParseBarPatterns(const std::string& line, int barCount);

// Returns 16 characters, one per sixteenth. Shorter patterns are stretched.
std::string ToSixteenths(const std::string& pattern);

}
