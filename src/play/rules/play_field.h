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

// The layout of the play field. Its origin is the centre of the window.
struct PlayField {
    PlayField();         // the default layout
    void Recalculate();  // call after changing `Lanes` or `TouchTrackArea`

    Perspective2dSettings Lanes;                     // notes of chart channel N move along centre line N
    Point2f noteScaleMaximum, longNoteScaleMaximum;  // base note sizes at the judgement line (the bottom line)
    PlayRect TouchTrackArea;                         // touches outside this area hit no lane

    // The lanes that a mode uses, from left to right, with their touch areas. Touches in `sideRects` count for the
    // outermost lanes.
    struct LaneLayout {
        int count = 0, stride = 0;  // lane = index * stride
        float noteScale = 1;        // notes are larger if there are fewer lanes
        std::array<PlayRect, kLaneCount> laneRects;
        std::array<PlayRect, 2> sideRects;
    };
    const LaneLayout& LaneLayoutFor(MODE mode) const;

private:
    LaneLayout layout4_, layout7_, layout13_;
};

}
