#pragma once
#include "host/canvas/scroll_view.h"

namespace velmorine {

// A scroll view that can limit the position of its content and reports drags.
class ScrollRectExt : public host::ScrollView {
public:
    bool useMinClamped = false, useMaxClamped = false;
    host::Vec2 minClampedPosition, maxClampedPosition;
    std::function<void()> OnBeginDragHandler;
    // Called when the content comes to rest after a drag. `position` is from 0 to 1.
    std::function<void(float position)> OnEndVelocityHandler;

    void OnBeginDrag(const host::Pointer& pointer) override;
    void OnEndDrag(const host::Pointer& pointer) override;
    void SetContentAnchoredPosition(host::Vec2 position) override;
    static void VisitFields(auto& visit) {
        ScrollView::VisitFields(visit), visit("useMinClamped", &ScrollRectExt::useMinClamped);
        visit("useMaxClamped", &ScrollRectExt::useMaxClamped);
        visit("minClampedPosition", &ScrollRectExt::minClampedPosition);
        visit("maxClampedPosition", &ScrollRectExt::maxClampedPosition);
    }

private:
    bool isEndDrag_ = false;
};

}
