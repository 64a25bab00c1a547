#pragma once
#include <optional>
#include <span>

namespace velmorine {

class SeqContext;
struct Note;

// How many seconds late a note was touched; negative: early. None if it was missed, or touched too far from it to
// count.
std::optional<float> TouchDeviation(const SeqContext& context, const Note& note);

// The calibration that suits a player who touched with these deviations: the middle of them, without the strays. None
// if they lie too far apart, or are fewer than 4.
std::optional<float> CalibrationOffset(std::span<const float> deviations);

}
