#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// A button that a screen finds by itself, from where its finger is.
class UIButtonCode : public host::Component {
public:
    host::Rect rect() const {  // in its parent's units, from the pivot of that
        return host::StandIn({{}, object().parent()->Standing().rect}, object().box).Around();
    }
    static void Fields(auto& f) { Component::Fields(f); }
};

}
