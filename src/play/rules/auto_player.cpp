/*
 * Simulates the touches of a player. The constructor plans one touch for each playable note that
 * isn't a long note's middle, with a random timing error, and sorts them by time. Play() then
 * updates the fingers that are already down and adds the touches that have become due. Fingers on
 * long notes follow the judgement state in the session, which must outlive this object and keep
 * its notes in place.
 */
#include "play/rules/auto_player.h"

#include <algorithm>
#include <random>

namespace velmorine {

AutoPlayer::AutoPlayer(const PlaySession& session, float errorSec, uint32_t seed) : session_(session) {
    std::mt19937 randomEngine(seed);
    std::normal_distribution<float> normalDistribution(0, 1);
    for (auto& note : session.Notes())
        if (note.IsPlayNote && !note.IsLongMiddle())
            plannedTouches_.push_back({note.SecCali + normalDistribution(randomEngine) * errorSec, &note});
    // Notes with equal times are ordered by id, so the order doesn't depend on the sort.
    std::ranges::sort(plannedTouches_, {},
                      [](const PlannedTouch& touch) { return std::pair(touch.sec, touch.note->Id); });
    fingers_.reserve(16), touches_.reserve(32);
}

Point2f AutoPlayer::TouchPosFor(const Note& note) const { return session_.Field().Lanes.BottomCenPos[note.ChannelId]; }

// Moves the finger to the next note of its long note shortly before that note is due.
bool AutoPlayer::TryFollowLongNote(Finger& finger, float chartSec) const {
    const auto* longNote = finger.note->LongInfo;
    // A finger on a single note is lifted at the next update, one on a long note once that is
    // missed or its last note is judged.
    if (!longNote || longNote->IsMiss || longNote->Last->Judge != JUDGEMENT::None) return false;
    const Note* nextNote = longNote->Current ? longNote->Current->LongNext : nullptr;
    constexpr float leadSec = 0.14f;
    // For a note due at 10 s, the finger moves once the chart passes 9.86 s.
    if (nextNote && nextNote->SecCali - chartSec < leadSec) finger.pos = TouchPosFor(*nextNote);
    return true;
}

std::span<const PlayTouch> AutoPlayer::Play(const PlayClock& clock) {
    // The returned span refers to this buffer, so it is valid only until the next call.
    touches_.clear();
    if (!clock.isPlaying) return touches_;
    // Runs before new fingers are added, so a touch is never lifted in the frame in which it
    // began.
    std::erase_if(fingers_, [&](Finger& finger) {
        const Point2f oldPos = finger.pos;
        const bool isDown = TryFollowLongNote(finger, clock.sec);
        touches_.push_back({finger.id,
                            !isDown                ? TouchPhase::Ended
                            : finger.pos == oldPos ? TouchPhase::Stationary
                                                   : TouchPhase::Moved,
                            finger.pos});
        return !isDown;
    });
    // Several touches can fall due in one frame. Each carries its lateness: one planned for 5 s
    // and sent at 5.012 s reports 0.012 s.
    for (; nextTouchIndex_ < plannedTouches_.size() && plannedTouches_[nextTouchIndex_].sec <= clock.sec;
         ++nextTouchIndex_) {
        const auto& [sec, note] = plannedTouches_[nextTouchIndex_];
        fingers_.push_back({++lastFingerId_, note, TouchPosFor(*note)});
        touches_.push_back({lastFingerId_, TouchPhase::Began, TouchPosFor(*note), clock.sec - sec});
    }
    return touches_;
}

}
