#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// A button that a screen finds by itself, from where its finger is.
class UIButtonCode : public host::Component {
public:
    host::Rect rect() const {  // in its parent's units, from the pivot of that
        const host::Stand stand = host::StandIn({{}, object().parent()->Standing().rect}, object().box);
        const host::Vec2 a = stand.toRoot(stand.rect.min), b = stand.toRoot(stand.rect.max);
        return host::Rect{a, a}.Around(b);
    }
    static void Fields(auto& f) { Component::Fields(f); }
};

}
