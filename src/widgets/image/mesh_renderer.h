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

// The same with a material whose shader turns its picture, such as "Rotation".
class UIMeshRotationRenderer : public UIMeshRenderer {
public:
    float rotation = 0;  // degrees

    UIMeshRotationRenderer() { order = 10; }  // after clips
    void LateUpdate() override {
        if (material) (*material)["_RotationA"].value = {rotation};
    }
    static void Fields(auto& f) { UIMeshRenderer::Fields(f), f("rotation", &UIMeshRotationRenderer::rotation); }
};

}
