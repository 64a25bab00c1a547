#pragma once
#include <optional>
#include <span>

namespace velmorine {

class SeqContext;
struct Note;

// Returns by how many seconds a note was touched too late (negative: too early). Empty if it was missed, or if the
// touch was too far off to count.
std::optional<float> TouchDeviation(const SeqContext& context, const Note& note);

// Returns the calibration that suits these deviations: the middle of their range, without outliers. Empty if there are
// fewer than 4, or if they differ too much.
std::optional<float> CalibrationOffset(std::span<const float> deviations);

}
