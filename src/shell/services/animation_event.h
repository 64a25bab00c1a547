#pragma once
#include "shell/view.h"

namespace velmorine {

// Passes on the events of animation clips to a view.
class AnimationEvent : public host::Component {
public:
    Ref<View> listener;
    void OnEvent(const std::string& param) {
        if (listener) listener->OnEventAnimation(param);
    }
    static void Fields(auto& field) {
        Component::Fields(field), field("listener", &AnimationEvent::listener, true),
            field("OnEvent", &AnimationEvent::OnEvent);
    }
};

}
