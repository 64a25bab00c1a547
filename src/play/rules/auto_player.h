#pragma once
#include "play/rules/play_session.h"

namespace velmorine {

// Plays a chart automatically by simulating touches. `errorSec` is the standard deviation of their timing, in seconds.
class AutoPlayer {
public:
    explicit AutoPlayer(const PlaySession& session, float errorSec = 0, uint32_t seed = 0);

    std::span<const PlayTouch> Play(const PlayClock& clock);  // this frame's touches

private:
    struct PlannedTouch {
        float sec;  // chart time at which the finger touches down
        const Note* note;
    };
    struct Finger {
        int64_t id;
        const Note* note;
        Point2f pos;
    };
    bool TryFollowLongNote(Finger& finger, float chartSec) const;  // returns false once the finger should be lifted
    Point2f TouchPosFor(const Note& note) const;

    const PlaySession& session_;
    std::vector<PlannedTouch> plannedTouches_;
    size_t nextTouchIndex_ = 0;
    int64_t lastFingerId_ = 0;
    std::vector<Finger> fingers_;
    std::vector<PlayTouch> touches_;
};

}
