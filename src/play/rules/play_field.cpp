#include "play/rules/play_field.h"

#include "foundation/log.h"

namespace velmorine {

static constexpr float kBeyondWindow = 10'000;  // beyond the edge of any window

static Perspective2dSettings DefaultLanes() {
    return {.Top = 214, .Bottom = -196, .Degree = 38.36f, .Count = kLaneCount + 1, .Acceleration = 3};
}

PlayField::PlayField() {
    Lanes = DefaultLanes();
    noteScaleMaximum = {80, 72}, longNoteScaleMaximum = {76, 68};
    TouchTrackArea = {{-kBeyondWindow, -kBeyondWindow}, {kBeyondWindow, 20}};
    SetUp();
}

void PlayField::SetUp() {
    Lanes.SetUp();
    if (Lanes.CenCount < kLaneCount) {
        Log("the play field needs {} lanes, not {}: using the default layout", kLaneCount, Lanes.CenCount);
        Lanes = DefaultLanes(), Lanes.SetUp();
    }
    const auto makeRects = [this](int stride, float noteScale) {
        TrackRects rects{.count = (kLaneCount - 1) / stride + 1, .stride = stride, .noteScale = noteScale};
        const float halfWidth = (Lanes.BottomCenPos[1].x - Lanes.BottomCenPos[0].x) * static_cast<float>(stride) / 2;
        for (int i = 0; i < rects.count; ++i) {
            const float centerX = Lanes.BottomCenPos[i * stride].x;
            const float left = i ? rects.lanes[i - 1].max.x : centerX - halfWidth;  // leaves no gaps between lanes
            rects.lanes[i] = {{left, TouchTrackArea.min.y}, {centerX + halfWidth, TouchTrackArea.max.y}};
        }
        rects.sides[0] = {TouchTrackArea.min, {rects.lanes[0].min.x, TouchTrackArea.max.y}};
        rects.sides[1] = {{rects.lanes[rects.count - 1].max.x, TouchTrackArea.min.y}, TouchTrackArea.max};
        return rects;
    };
    rects4_ = makeRects(4, 1.7f), rects7_ = makeRects(2, 1.4f), rects13_ = makeRects(1, 1);
}

const PlayField::TrackRects& PlayField::RectsOf(MODE mode) const {
    return mode == MODE::_13K ? rects13_ : mode == MODE::_7K ? rects7_ : rects4_;
}

}
