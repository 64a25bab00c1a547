#pragma once
#include "play/rules/enums.h"
#include "play/rules/perspective.h"

#include <array>

namespace velmorine {

struct PlayRect {
    Point2f min, max;
    static PlayRect Around(Point2f center, Point2f size) { return {center - size * 0.5f, center + size * 0.5f}; }
    bool Contains(Point2f p) const { return p.x >= min.x && p.y >= min.y && p.x < max.x && p.y < max.y; }
};

// Where things lie on the play field. Its middle is the middle of the window.
struct PlayField {
    PlayField();   // the usual one
    void SetUp();  // after a value of Lanes has changed: the rectangles of the lanes follow it

    Perspective2dSettings Lanes;                     // channel c of a chart runs on mid-line c
    Point2f noteScaleMaximum, longNoteScaleMaximum;  // sizes of notes at the judgement line, which is the bottom line
    PlayRect TouchTrackArea;                         // fingers outside it are not on the lanes

    // Of the lanes that a chart of that mode uses, from left to right; the two beside them reach to the window's edge.
    struct TrackRects {
        int count = 0, stride = 0;  // lane = index * stride
        float noteScale = 1;        // where there are fewer lanes, there is room for larger notes
        std::array<PlayRect, kLanes> lanes;
        std::array<PlayRect, 2> sides;
    };
    const TrackRects& RectsOf(MODE mode) const;

private:
    TrackRects rects4_, rects7_, rects13_;
};

}
