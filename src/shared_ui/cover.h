#pragma once
#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

// Enlarges a backdrop, if necessary, so that it covers its parent in windows of any shape.
class Cover : public host::Component {
public:
    void OnStarted() override { Update(); }
    void Update() override {
        const host::Vec2 parentSize = UIExtension::GetSize(object().parent()), size = object().box.size;
        const float scale = std::max({1.f, parentSize.x / size.x, parentSize.y / size.y});
        object().box.scale = {scale, scale};
    }
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }
};

}
