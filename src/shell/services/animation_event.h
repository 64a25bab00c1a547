/*
 * Passes the text given to OnEvent() on to the listener's OnEventAnimation(), and drops it if
 * there is no listener.
 */
#pragma once
#include "shell/view.h"

namespace velmorine {

// Forwards events from animation clips to a view.
class AnimationEvent : public host::Component {
public:
    Ref<View> listener;
    void OnEvent(const std::string& param) {
        if (listener) listener->OnEventAnimation(param);
    }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("listener", &AnimationEvent::listener, true),
            visit("OnEvent", &AnimationEvent::OnEvent);
    }
};

}
