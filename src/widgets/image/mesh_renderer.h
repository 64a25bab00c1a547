#pragma once
#include "host/canvas/graphic.h"

namespace velmorine {

// Draws triangles of any form on the canvas, where its object stands. The middle of the mesh lies at the pivot.
class UIMeshRenderer : public host::Graphic {
public:
    std::vector<host::Vec3> points;
    std::vector<host::Vec2> uvs;
    std::vector<uint32_t> triangles;
    float scale = 1;  // units in one of the mesh

    void Draw(host::Place& place) override;
    static void Fields(auto& f) { Graphic::Fields(f), f("scale", &UIMeshRenderer::scale); }

private:
    std::vector<host::Color32> colors_;  // white
};

}
