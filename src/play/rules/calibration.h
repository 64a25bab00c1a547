#pragma once
#include <optional>
#include <span>

namespace velmorine {

class SeqContext;
struct Note;

// Returns how late a note was touched, in seconds (negative if early). Empty if the note wasn't hit or the touch was
// too far off to count.
std::optional<float> TouchDeviation(const SeqContext& context, const Note& note);

// Returns the calibration offset for these deviations: the middle of their range, ignoring up to two values at its
// ends. Empty if there are fewer than four deviations, or if they vary too much.
std::optional<float> CalibrationOffset(std::span<const float> deviations);

}
