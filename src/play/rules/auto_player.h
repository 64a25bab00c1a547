#pragma once
#include "play/rules/play_session.h"

namespace velmorine {

// Plays a chart as fingers would, through the same touches. One that errs touches each note too early or too late, by a
// bell curve of that width; now and then it misses.
class AutoPlayer {
public:
    explicit AutoPlayer(const PlaySession& session, float errorSec = 0, uint32_t seed = 0);

    std::span<const PlayTouch> Play(const PlayClock& clock);  // the touches of this frame

private:
    struct Act {
        float sec;  // when the finger comes down
        const Note* note;
    };
    struct Finger {
        int64_t id;
        const Note* note;
        Point2f pos;
    };
    bool Move(Finger& finger, float sec) const;  // false: it is lifted
    Point2f PosOf(const Note& note) const;

    const PlaySession& session_;
    std::vector<Act> acts_;
    size_t next_ = 0;
    int64_t lastId_ = 0;
    std::vector<Finger> fingers_;
    std::vector<PlayTouch> touches_;
};

}
