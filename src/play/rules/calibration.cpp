/*
 * Derives a calibration offset from the player's touches. TouchDeviation() measures one note and
 * drops unusable touches; CalibrationOffset() sorts the measured values and finds the centre of
 * the main group.
 */
#include "play/rules/calibration.h"

#include "native/chart/seq_context.h"
#include "play/rules/note.h"

#include <algorithm>
#include <cmath>

namespace velmorine {

static constexpr float kMaxDeviationSec = 0.2f;

std::optional<float> TouchDeviation(const SeqContext& context, const Note& note) {
    const int ticksLate = note.JudgeTick - note.TickCali;
    // The conversion gets a positive tick count, and copysign() restores the direction.
    const float secLate = std::copysign(context.TickToSec(std::abs(ticksLate)), static_cast<float>(ticksLate));
    return note.Judge > JUDGEMENT::Miss && std::abs(secLate) <= kMaxDeviationSec ? std::optional(secLate)
                                                                                 : std::nullopt;
}

std::optional<float> CalibrationOffset(std::span<const float> deviations) {
    struct DistanceInfo {
        float Start, End;
        float Distance() const { return End - Start; }
    };
    std::vector<float> sortedDeviations(deviations.begin(), deviations.end());
    std::ranges::sort(sortedDeviations);
    std::vector<DistanceInfo> gaps;
    for (size_t i = 1; i < sortedDeviations.size(); ++i) gaps.push_back({sortedDeviations[i - 1], sortedDeviations[i]});
    if (gaps.size() < 3) return std::nullopt;
    // Drops the two widest gaps. For -0.15, 0.01, 0.02, 0.03 and 0.05 these are 0.16 and 0.02,
    // which leaves 0.01 to 0.03 and an offset of 0.02. A wide gap between remaining ones still
    // counts towards the spread.
    for (int i = 0; i < 2; ++i) gaps.erase(std::ranges::max_element(gaps, {}, &DistanceInfo::Distance));

    const float start = gaps.front().Start, spread = gaps.back().End - start;
    if (spread >= kMaxDeviationSec) return std::nullopt;
    return std::clamp(start + spread * 0.5f, -kMaxDeviationSec, kMaxDeviationSec);
}

}
