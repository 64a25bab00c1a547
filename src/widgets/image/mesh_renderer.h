#pragma once
#include "host/canvas/graphic.h"

namespace velmorine {

// Draws a triangle mesh on the canvas, centred on the object's pivot.
class UIMeshRenderer : public host::Graphic {
public:
    std::vector<host::Vec3> points;
    std::vector<host::Vec2> uvs;
    std::vector<uint32_t> triangles;
    float scale = 1;  // size of a mesh unit

    void Draw(host::DrawContext& context) override;
    static void VisitFields(auto& visit) { Graphic::VisitFields(visit), visit("scale", &UIMeshRenderer::scale); }

private:
    std::vector<host::Color32> colors_;  // all white
};

// A UIMeshRenderer that can rotate its image. Its material must use the shader "Rotation".
class UIMeshRotationRenderer : public UIMeshRenderer {
public:
    float rotation = 0;  // in degrees

    UIMeshRotationRenderer() { order = 10; }  // runs after animation clips
    void LateUpdate() override {
        if (material) (*material)["_RotationA"].value = {rotation};
    }
    static void VisitFields(auto& visit) {
        UIMeshRenderer::VisitFields(visit), visit("rotation", &UIMeshRotationRenderer::rotation);
    }
};

}
