#pragma once
#include <string>
#include <vector>

namespace velmorine::content {

// "0.8", or "0.5>0.9" for what changes on the way.
struct Ramp {
    double from, to;
    explicit Ramp(const std::string& text);
    double At(double x) const { return from + (to - from) * x; }
};

// The measures of a line: "A*3 B" is A A A B, over and over; what stands behind "//" ends the section.
std::vector<std::string> Measures(const std::string& line, int bars);

// One sign a step: what is written in eighths or quarters lasts as long.
std::string Steps(const std::string& measure);

}
