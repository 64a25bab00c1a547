#pragma once
#include "play/rules/play_field.h"

namespace velmorine {

struct Note;

enum class TouchPhase : int8_t { Began, Moved, Stationary, Ended, Canceled };

// One finger, as the device reports it in a frame.
struct PlayTouch {
    int64_t finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Point2f pos;
    float age = 0;  // seconds since it happened: it is judged by its own time, not by that of the frame
};

// The same finger as long as it is down.
struct IngameTouch {
    int64_t Id = 0;
    int Serial = 0;  // tells it from later fingers with the same id
    TouchPhase Phase = TouchPhase::Began;
    Point2f Pos;
    float Age = 0;
    Note* AutoAimNote = nullptr;  // the note that it means
    float AutoAimDistance = 0;
    int AutoAimChannelId = -1;  // that note's lane
    int OriginChannelId = -1;   // the lane under the finger
    int OldChannelId = -1;      // where it was in the last frame
    bool EraseMask = false;     // the device doesn't report it any more

    int ChannelId() const { return AutoAimChannelId != -1 ? AutoAimChannelId : OriginChannelId; }
    bool IsDown() const { return Phase < TouchPhase::Ended; }
};

struct TrackInfo {
    TRACK_STATE State = TRACK_STATE::None;
    IngameTouch* Touch = nullptr;
    float Age = 0;  // seconds since the finger did that
};

}
