#pragma once
#include "records/asset/skills.h"

#include <optional>

namespace velmorine {

// Returns the strength of a special effect on a card of this grade, in percent. Empty for grade N, which has no
// effects.
inline std::optional<float> StrengthOf(const SpecialEffect& effect, CardGrade grade) {
    switch (grade) {
        case CardGrade::C: return effect.c;
        case CardGrade::B: return effect.b;
        case CardGrade::A: return effect.a;
        case CardGrade::S: return effect.s;
        case CardGrade::R: return effect.r;
        default: return std::nullopt;
    }
}

}
