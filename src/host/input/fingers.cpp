/*
 * Turns queued events into the list of touches for one frame. UpdateTouches() drops touches that
 * were already over, marks the others as stationary and applies the queue in order; events that
 * must wait stay queued for the next call. CancelAll() replaces the queue with a cancellation for
 * each finger that is down.
 */
#include "host/input/fingers.h"

#include <algorithm>

namespace velmorine::host {

static Touch* FindTouch(std::vector<Touch>& touches, int64_t fingerId) {
    const auto found = std::ranges::find(touches, fingerId, &Touch::fingerId);
    return found != touches.end() ? &*found : nullptr;
}

void Fingers::CancelAll(int64_t cancelTime) {
    events_.clear();
    for (const Touch& touch : touches_)
        if (touch.isDown()) events_.push_back({Touch::Cancelled, touch.fingerId, touch.position, cancelTime});
}

const std::vector<Touch>& Fingers::UpdateTouches(bool allowsMultiTouch) {
    std::erase_if(touches_, [](const Touch& touch) { return !touch.isDown(); });
    for (Touch& touch : touches_) touch.phase = Touch::Stationary;
    // If Began, Moved and Ended arrive together, they are delivered over three frames, one in
    // each.
    std::vector<Touch> postponedEvents;
    for (const Touch& event : events_) {
        Touch* touch = FindTouch(touches_, event.fingerId);
        // Once an event of a finger has to wait, its later events must wait too, or they would
        // overtake it.
        if (FindTouch(postponedEvents, event.fingerId)) postponedEvents.push_back(event);
        else if (!touch && event.phase == Touch::Began &&
                 (allowsMultiTouch || std::ranges::none_of(touches_, &Touch::isDown)))
            touches_.push_back(event);
        else if (!touch) continue;  // for example, the mouse moved without a pressed button
        else if (touch->phase == Touch::Stationary || (touch->phase == Touch::Moved && event.phase == Touch::Moved))
            *touch = event;
        else postponedEvents.push_back(event);
    }
    events_ = std::move(postponedEvents);
    return touches_;
}

}
