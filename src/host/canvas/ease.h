#pragma once
#include <cmath>
#include <string_view>

namespace velmorine::host {

struct Ease {
    // How an animation accelerates and slows down. `Over` overshoots slightly, then settles back.
    enum Kind { Linear, In, Out, InOut, Over, Step } kind = Linear;
    Ease(Kind kind = Linear) : kind(kind) {}

    // Converts the elapsed fraction of the duration into the animation's progress.
    float operator()(float progress) const {
        const float remaining = 1 - progress;
        switch (kind) {
            case In: return progress * progress;
            case Out: return 1 - remaining * remaining;
            case InOut: return progress * progress * (3 - 2 * progress);
            case Over: return 1 - remaining * remaining * (2.7f * remaining - 1.7f);
            case Step: return progress < 1 ? 0 : 1;
            case Linear: break;
        }
        return progress;
    }
    bool Parse(std::string_view text) {
        static constexpr std::string_view kindNames[] = {"linear", "in", "out", "inOut", "over", "step"};
        for (int i = 0; i < 6; ++i)
            if (text == kindNames[i]) return kind = Kind(i), true;
        return false;
    }
    static void VisitFields(auto&) {}
};

}
