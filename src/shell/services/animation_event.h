#pragma once
#include "shell/view.h"

namespace velmorine {

// Forwards the events of an animation clip to a view.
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
