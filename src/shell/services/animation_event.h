#pragma once
#include "shell/view.h"

namespace velmorine {

// Passes the events of a clip on to a view.
class AnimationEvent : public host::Component {
public:
    Ref<View> listener;
    void OnEvent(const std::string& param) {
        if (listener) listener->OnEventAnimation(param);
    }
    static void Fields(auto& f) {
        Component::Fields(f), f("listener", &AnimationEvent::listener, true), f("OnEvent", &AnimationEvent::OnEvent);
    }
};

}
