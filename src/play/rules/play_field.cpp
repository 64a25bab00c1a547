/*
 * Turns the perspective settings of the lanes into one touch layout for each of the three lane
 * modes. The constructor sets defaults and calls `Recalculate`, which first refreshes the centre
 * lines and then derives the lane and side rectangles from them. `LaneLayoutFor` just picks a
 * stored result, so changed settings take effect there only after another `Recalculate`.
 */
#include "play/rules/play_field.h"

#include "foundation/log.h"

namespace velmorine {

static constexpr float kOffscreen = 10'000;  // far outside the window

static Perspective2dSettings DefaultLanes() {
    return {.Top = 214, .Bottom = -196, .Degree = 38.36f, .Count = kLaneCount + 1, .Acceleration = 3};
}

PlayField::PlayField() {
    Lanes = DefaultLanes();
    noteScaleMaximum = {80, 72}, longNoteScaleMaximum = {76, 68};
    TouchTrackArea = {{-kOffscreen, -kOffscreen}, {kOffscreen, 20}};
    Recalculate();
}

void PlayField::Recalculate() {
    Lanes.Recalculate();
    // The layouts below index centre lines up to `kLaneCount - 1`, so too few of them would mean
    // reading past the valid entries.
    if (Lanes.CenCount < kLaneCount) {
        Log("the play field needs {} lanes, not {}: using the default layout", kLaneCount, Lanes.CenCount);
        Lanes = DefaultLanes(), Lanes.Recalculate();
    }
    const auto makeLayout = [this](int stride, float noteScale) {
        // If `kLaneCount` is 13, a stride of 4 gives 12 / 4 + 1 = 4 lanes: 0, 4, 8 and 12.
        LaneLayout layout{.count = (kLaneCount - 1) / stride + 1, .stride = stride, .noteScale = noteScale};
        const float halfWidth = (Lanes.BottomCenPos[1].x - Lanes.BottomCenPos[0].x) * static_cast<float>(stride) / 2;
        for (int i = 0; i < layout.count; ++i) {
            const float centerX = Lanes.BottomCenPos[i * stride].x;
            const float left = i ? layout.laneRects[i - 1].max.x : centerX - halfWidth;  // leaves no gaps between lanes
            layout.laneRects[i] = {{left, TouchTrackArea.min.y}, {centerX + halfWidth, TouchTrackArea.max.y}};
        }
        layout.sideRects[0] = {TouchTrackArea.min, {layout.laneRects[0].min.x, TouchTrackArea.max.y}};
        layout.sideRects[1] = {{layout.laneRects[layout.count - 1].max.x, TouchTrackArea.min.y}, TouchTrackArea.max};
        return layout;
    };
    layout4_ = makeLayout(4, 1.7f), layout7_ = makeLayout(2, 1.4f), layout13_ = makeLayout(1, 1);
}

const PlayField::LaneLayout& PlayField::LaneLayoutFor(MODE mode) const {
    return mode == MODE::_13K ? layout13_ : mode == MODE::_7K ? layout7_ : layout4_;
}

}
