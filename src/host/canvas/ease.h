#pragma once
#include <cmath>
#include <string_view>

namespace velmorine::host {

// An easing function: how a movement speeds up and slows down.
struct Ease {
    enum Kind { Linear, In, Out, InOut, Over, Step } kind = Linear;  // Over: goes slightly past the end and returns
    Ease(Kind kind = Linear) : kind(kind) {}

    float operator()(float part) const {  // `part` is the elapsed time, from 0 to 1
        const float left = 1 - part;
        switch (kind) {
            case In: return part * part;
            case Out: return 1 - left * left;
            case InOut: return part * part * (3 - 2 * part);
            case Over: return 1 - left * left * (2.7f * left - 1.7f);
            case Step: return part < 1 ? 0 : 1;
            case Linear: break;
        }
        return part;
    }
    bool Parse(std::string_view text) {
        static constexpr std::string_view names[] = {"linear", "in", "out", "inOut", "over", "step"};
        for (int i = 0; i < 6; ++i)
            if (text == names[i]) return kind = Kind(i), true;
        return false;
    }
    static void Fields(auto&) {}
};

}
