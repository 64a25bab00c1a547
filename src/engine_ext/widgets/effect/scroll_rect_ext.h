#pragma once
#include "host/canvas/scroll_view.h"

namespace velmorine {

// A scroll view that keeps its content within limits, and tells of drags.
class ScrollRectExt : public host::ScrollView {
public:
    bool useMinClamped = false, useMaxClamped = false;
    host::Vec2 minClampedPosition, maxClampedPosition;
    std::function<void()> OnBeginDragHandler;
    std::function<void(float position)> OnEndVelocityHandler;  // once after a drag, when it has nearly come to rest

    void OnBeginDrag(const host::Pointer& pointer) override;
    void OnEndDrag(const host::Pointer& pointer) override;
    void SetContentAnchoredPosition(host::Vec2 position) override;
    static void Fields(auto& f) {
        ScrollView::Fields(f), f("useMinClamped", &ScrollRectExt::useMinClamped);
        f("useMaxClamped", &ScrollRectExt::useMaxClamped);
        f("minClampedPosition", &ScrollRectExt::minClampedPosition);
        f("maxClampedPosition", &ScrollRectExt::maxClampedPosition);
    }

private:
    bool isEndDrag_ = false;
};

}
