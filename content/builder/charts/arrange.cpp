#include "moments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <memory>
#include <optional>
#include <utility>

namespace velmorine::content {

namespace {

// Limits of the player's hands. Distances are fractions of the playfield's width, and times are in seconds.
constexpr double instantReach = 0.12;           // distance that a hand can cover instantly
constexpr double handSpeed = 2.2;               // additional distance per second since the hand's last touch
constexpr double crossingDelay = 0.4;           // seconds after a hand's touch before the other may cross it
constexpr double releaseDelay = 0.25;           // seconds before a hand can tap again after a long note
constexpr double comfortableRestSeconds = 0.3;  // between two touches of the same hand; shorter rests cost extra

constexpr double easyHoldGap = 0.35;    // on Easy, long notes end at least this many seconds before the next note
constexpr double minTrimmedHold = 0.4;  // seconds; long notes trimmed to less than this become taps

// Weights for the fingering search, which minimises the total cost. Only their proportions matter. Distances are
// measured in playfield widths, except for laneChangeCost.
constexpr double travelCost = 1.5;          // distance that a hand moves
constexpr double wrongSideCost = 4;         // distance that a hand reaches past the middle
constexpr double hurryCost = 6;             // per second by which a rest is shorter than comfortableRestSeconds
constexpr double blockingCost = 4;          // per point of a long note that leaves little room for the other hand
constexpr double missedTwoHandTapCost = 2;  // an accent that only one hand can play
constexpr double sameLaneCost = 1.5;        // an unpitched note on the same lane as the previous note
constexpr double laneChangeCost = 0.1;      // per lane between an unpitched note and the previous one
constexpr double otherLaneCost = 6;         // in a repeated section, a different lane than the first time
constexpr double otherHandCost = 1;         // in a repeated section, a different hand than the first time
constexpr double wrongDirectionCost = 3;    // lanes that don't follow the direction of the melody
constexpr double wrongIntervalCost = 2.5;   // difference between the actual and the ideal lane change
constexpr double wrongPitchCost = 2;        // distance between a melody note and the lane for its pitch
constexpr double wrongFirstPitchCost = 3;   // replaces wrongPitchCost if the previous note has no pitch

constexpr size_t maxFingerings = 60;  // beam width: candidates kept at each moment

struct Hand {
    double lane = 0, lastTouchTime = -9, busyUntil = 0;  // `lastTouchTime` and `busyUntil` are in seconds
};

// The touches of both hands so far, as a linked list. Fingerings can share their earlier parts.
struct Fingering {
    std::shared_ptr<const Fingering> previous;
    std::vector<Touch> touches;  // only those at this moment; `previous` has the earlier ones
    std::array<Hand, 2> hands;
    double cost = 0, lane = 0;
    std::optional<int> pitch;
};

class FingeringSearch {
public:
    FingeringSearch(const Score& score, const Difficulty& difficulty)
        : score_(score), difficulty_(difficulty), laneCount_(difficulty.laneCount) {}

    // Runs a beam search over all moments. If neither hand can play a moment, drops the least important of the latest
    // moments and resumes from the last section start before it.
    std::vector<Touch> FindBestTouches(std::vector<Moment> moments) {
        std::vector<std::shared_ptr<const Fingering>> fingerings = {
            std::make_shared<Fingering>(Fingering{.hands = {Hand{.lane = 0}, Hand{.lane = laneCount_ - 1.0}}})};
        std::vector<SectionStart> sections;
        for (size_t i = 0; i < moments.size(); i++) {
            if (i == 0 || moments[i].section != moments[i - 1].section) {
                fingerings.resize(1);
                if (i > 0) RememberTouches(*moments[i - 1].section, fingerings[0].get());
                sections.push_back({i, fingerings[0], rememberedTouches_});
            }
            UpdatePitchRange(moments, i);
            const double nextTime = i + 1 < moments.size() ? moments[i + 1].time : 1e9;
            std::vector<Fingering> candidates;
            for (auto& fingering : fingerings)
                for (int hand : {0, 1})
                    for (int lane = 0; lane < laneCount_; lane++)
                        if (auto extendedFingering = ExtendFingering(fingering, moments[i], nextTime, hand, lane))
                            candidates.push_back(std::move(*extendedFingering));
            if (candidates.empty()) {
                const size_t droppedIndex = FindLeastImportantMomentIndex(moments, i, fingerings[0].get());
                moments.erase(moments.begin() + ptrdiff_t(droppedIndex));
                while (sections.size() > 1 && sections.back().momentIndex >= droppedIndex) sections.pop_back();
                i = sections.back().momentIndex - 1, fingerings = {sections.back().fingering};
                rememberedTouches_ = sections.back().rememberedTouches;
                sections.pop_back();
                continue;
            }
            const size_t count = std::min(candidates.size(), maxFingerings);
            std::partial_sort(candidates.begin(), candidates.begin() + ptrdiff_t(count), candidates.end(),
                              [](auto& a, auto& b) { return a.cost < b.cost; });
            fingerings.clear();
            for (size_t k = 0; k < count; k++)
                fingerings.push_back(std::make_shared<Fingering>(std::move(candidates[k])));
        }
        std::vector<Touch> touches;
        for (const Fingering* fingering = fingerings[0].get(); fingering; fingering = fingering->previous.get())
            touches.insert(touches.end(), fingering->touches.rbegin(), fingering->touches.rend());
        std::ranges::reverse(touches);
        return touches;
    }

private:
    // Repeated sections, such as a chorus, prefer the hands and lanes used the first time.
    using Position = std::pair<std::string, int>;  // {type of section, ticks since its start}
    struct SectionStart {                          // the state of the search at the start of a section
        size_t momentIndex;
        std::shared_ptr<const Fingering> fingering;
        std::map<Position, Touch> rememberedTouches;
    };
    static Position PositionInSection(const Section& section, int tick) {
        return {section.name.substr(0, section.name.find_last_not_of("0123456789") + 1), tick - section.tick};
    }
    void RememberTouches(const Section& section, const Fingering* lastFingering) {
        for (; lastFingering && !lastFingering->touches.empty(); lastFingering = lastFingering->previous.get()) {
            const Touch& touch = lastFingering->touches[0];
            if (touch.points[0].tick < section.tick) break;
            rememberedTouches_.emplace(PositionInSection(section, touch.points[0].tick), touch);
        }
    }
    double RepetitionMismatchCost(const Moment& moment, int hand, int lane) const {
        const auto found = rememberedTouches_.find(PositionInSection(*moment.section, moment.tick));
        if (found == rememberedTouches_.end()) return 0;
        const Touch& earlierTouch = found->second;
        return (lane == earlierTouch.points[0].lane ? 0 : otherLaneCost) +
               (hand == earlierTouch.hand ? 0 : otherHandCost);
    }

    // Compares the current moment with the latest one that each hand played. Returns the index of the least important.
    static size_t FindLeastImportantMomentIndex(const std::vector<Moment>& moments, size_t currentIndex,
                                                const Fingering* fingering) {
        size_t leastImportantIndex = currentIndex;
        std::array<bool, 2> isHandFound = {};
        for (size_t i = currentIndex; i-- > 0 && !(isHandFound[0] && isHandFound[1]);
             fingering = fingering->previous.get())
            for (auto& touch : fingering->touches)
                if (!std::exchange(isHandFound[size_t(touch.hand)], true) &&
                    moments[i].weight < moments[leastImportantIndex].weight)
                    leastImportantIndex = i;
        return leastImportantIndex;
    }

    // At the start of a section, finds the range of its pitches. This range is mapped to all lanes.
    void UpdatePitchRange(const std::vector<Moment>& moments, size_t currentIndex) {
        const Section* section = moments[currentIndex].section;
        if (currentIndex > 0 && section == moments[currentIndex - 1].section) return;
        lowestPitch_ = 127, highestPitch_ = 0;
        for (size_t i = currentIndex; i < moments.size() && moments[i].section == section; i++)
            if (const auto pitch = moments[i].pitch)
                lowestPitch_ = std::min(lowestPitch_, *pitch), highestPitch_ = std::max(highestPitch_, *pitch);
    }
    double LaneForPitch(int pitch) const {
        if (highestPitch_ <= lowestPitch_) return (laneCount_ - 1) / 2.0;
        return double(pitch - lowestPitch_) / (highestPitch_ - lowestPitch_) * (laneCount_ - 1);
    }

    // Returns the cost of moving a hand to a lane, or null if there isn't enough time or the other hand is in the way.
    std::optional<double> ReachCost(const std::array<Hand, 2>& hands, int hand, int lane, double time) const {
        const Hand &movingHand = hands[size_t(hand)], &otherHand = hands[size_t(1 - hand)];
        const double restSeconds = time - movingHand.lastTouchTime,
                     relativeDistance = std::abs(lane - movingHand.lane) / (laneCount_ - 1);
        if (time < movingHand.busyUntil || relativeDistance > instantReach + handSpeed * restSeconds) return {};
        const bool isCrossing = hand == 0 ? lane >= otherHand.lane : lane <= otherHand.lane;
        const bool isOtherHandInTheWay = otherHand.busyUntil > time || time - otherHand.lastTouchTime < crossingDelay;
        if (isCrossing && isOtherHandInTheWay) return {};

        const double middle = (laneCount_ - 1) / 2.0, lanesBeyondMiddle = hand == 0 ? lane - middle : middle - lane;
        const double travelPenalty = travelCost * relativeDistance;
        const double wrongSidePenalty = wrongSideCost * std::max(0.0, lanesBeyondMiddle) / laneCount_;
        const double hurryPenalty =
            restSeconds < comfortableRestSeconds ? hurryCost * (comfortableRestSeconds - restSeconds) : 0;
        return travelPenalty + wrongSidePenalty + hurryPenalty;
    }

    // Adds the next moment to a fingering, played by `hand` on `lane`. Returns null if the hand can't reach the lane.
    std::optional<Fingering> ExtendFingering(const std::shared_ptr<const Fingering>& previous, const Moment& moment,
                                             double nextTime, int hand, int lane) const {
        const auto reachCost = ReachCost(previous->hands, hand, lane, moment.time);
        if (!reachCost) return {};
        Fingering fingering{.previous = previous,
                            .touches = {},
                            .hands = previous->hands,
                            .cost = previous->cost + *reachCost,
                            .lane = double(lane),
                            .pitch = moment.pitch};
        fingering.cost += moment.pitch ? MelodyCost(*previous, *moment.pitch, lane) : UnpitchedCost(*previous, lane);
        fingering.cost += RepetitionMismatchCost(moment, hand, lane);

        const Touch touch = MakeTouch(moment, nextTime, hand, lane);
        const bool isLong = touch.points.size() > 1;
        const double endTime = score_.ToSeconds(touch.points.back().tick);
        for (auto& point : touch.points) {
            const bool isBlocking =
                hand == 0 ? point.lane >= laneCount_ - 1 - laneCount_ / 4 : point.lane <= laneCount_ / 4;
            if (isLong && isBlocking) fingering.cost += blockingCost;
        }
        fingering.hands[size_t(hand)] = {.lane = double(touch.points.back().lane),
                                         .lastTouchTime = endTime,
                                         .busyUntil = endTime + (isLong ? releaseDelay : difficulty_.minTapInterval)};
        fingering.touches.push_back(touch);
        if (moment.isAccent && !isLong) AddOtherHandTouch(fingering, moment, hand, lane);
        return fingering;
    }

    // Plays an accent with both hands if the other hand can reach its lane.
    void AddOtherHandTouch(Fingering& fingering, const Moment& moment, int hand, int lane) const {
        const int laneDistance = std::max(1, (laneCount_ * 2 + 2) / 5);  // two fifths of the lanes, rounded
        const int otherHand = 1 - hand;
        const int otherLane = hand == 0 ? lane + laneDistance : lane - laneDistance;
        const bool isOnScreen = otherLane >= 0 && otherLane < laneCount_;
        if (!isOnScreen || !ReachCost(fingering.hands, otherHand, otherLane, moment.time)) {
            fingering.cost += missedTwoHandTapCost;
            return;
        }
        fingering.touches.push_back({.hand = otherHand, .points = {{moment.tick, otherLane}}});
        fingering.hands[size_t(otherHand)] = {.lane = double(otherLane),
                                              .lastTouchTime = moment.time,
                                              .busyUntil = moment.time + difficulty_.minTapInterval};
    }

    // Returns a tap or, for long melody notes, a hold. Notes slurred to the first one can make the hold slide to other
    // lanes.
    Touch MakeTouch(const Moment& moment, double nextTime, int hand, int lane) const {
        Touch touch{.hand = hand, .points = {{moment.tick, lane}}};
        if (!moment.isMelody || score_.ToSeconds(moment.endTick) - moment.time < difficulty_.minHoldSeconds)
            return touch;
        int endTick = moment.endTick - ticksPerStep;
        if (difficulty_.layout == easyLayout)
            while (endTick > moment.tick && score_.ToSeconds(endTick) > nextTime - easyHoldGap) endTick -= ticksPerStep;
        if (score_.ToSeconds(endTick) - moment.time < minTrimmedHold) return touch;
        int previousPitch = *moment.pitch;
        for (auto& [tick, pitch] : moment.slurredNotes) {
            if (tick >= endTick) break;
            // Moves the slide at least one lane in the direction of the melody, unless it is already on the outermost
            // lane.
            const int currentLane = touch.points.back().lane;
            const int direction = (pitch > previousPitch) - (pitch < previousPitch);
            int nextLane = int(std::lround(lane + LaneForPitch(pitch) - LaneForPitch(*moment.pitch)));
            if ((nextLane - currentLane) * direction <= 0) nextLane = currentLane + direction;
            touch.points.push_back({tick, std::clamp(nextLane, 0, laneCount_ - 1)});
            previousPitch = pitch;
        }
        touch.points.push_back({endTick, touch.points.back().lane});
        return touch;
    }

    // Penalises lanes that don't match the melody: higher notes should be further to the right.
    double MelodyCost(const Fingering& previous, int pitch, int lane) const {
        const double laneError = std::abs(lane - LaneForPitch(pitch)) / laneCount_;
        if (!previous.pitch) return wrongFirstPitchCost * laneError;
        const int previousPitch = *previous.pitch;
        const double laneChange = lane - previous.lane,
                     idealLaneChange = LaneForPitch(pitch) - LaneForPitch(previousPitch);
        const bool isWrongDirection = pitch > previousPitch   ? laneChange <= 0
                                      : pitch < previousPitch ? laneChange >= 0
                                                              : laneChange != 0;
        return wrongPitchCost * laneError + (isWrongDirection ? wrongDirectionCost : 0) +
               wrongIntervalCost * std::abs(laneChange - idealLaneChange) / laneCount_;
    }

    // Prefers lanes near the previous note, but not the same lane. For unpitched notes only.
    static double UnpitchedCost(const Fingering& previous, int lane) {
        return lane == previous.lane ? sameLaneCost : laneChangeCost * std::abs(lane - previous.lane);
    }

    const Score& score_;
    const Difficulty& difficulty_;
    int laneCount_, lowestPitch_ = 0, highestPitch_ = 0;
    std::map<Position, Touch> rememberedTouches_;
};

}

std::vector<Touch> ArrangeChart(const Score& score, const Difficulty& difficulty) {
    return FingeringSearch(score, difficulty).FindBestTouches(ChooseMoments(score, difficulty));
}

}
