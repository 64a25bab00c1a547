#pragma once
#include "play/rules/play_field.h"

namespace velmorine {

struct Note;

enum class TouchPhase : int8_t { Began, Moved, Stationary, Ended, Canceled };

// The state of one finger in one frame.
struct PlayTouch {
    int64_t fingerId = 0;
    TouchPhase phase = TouchPhase::Began;
    Point2f pos;
    float age = 0;  // seconds since the finger's latest change, so that it can be judged by its exact time
};

// One finger from touch to release.
struct IngameTouch {
    int64_t Id = 0;
    int Serial = 0;  // unique, whereas `Id` may be reused
    TouchPhase Phase = TouchPhase::Began;
    Point2f Pos;
    float Age = 0;
    Note* AutoAimNote = nullptr;  // the note that the touch is aimed at
    float AutoAimDistance = 0;
    int AutoAimChannelId = -1;  // the lane of `AutoAimNote`
    int OriginChannelId = -1;   // the lane under the finger
    int OldChannelId = -1;      // ChannelId() in the last frame
    bool EraseMask = false;     // the device no longer reports this touch

    int ChannelId() const { return AutoAimChannelId != -1 ? AutoAimChannelId : OriginChannelId; }
    bool IsDown() const { return Phase < TouchPhase::Ended; }
};

struct TrackInfo {
    TRACK_STATE State = TRACK_STATE::None;
    IngameTouch* Touch = nullptr;
    float Age = 0;  // how many seconds ago the finger was pressed, moved or released; 0 if not in this frame
};

}
