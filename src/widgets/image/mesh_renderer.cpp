/*
 * Draws the mesh with the centre of its bounding box on the origin of the object's space.
 */
#include "widgets/image/mesh_renderer.h"

namespace velmorine {

using host::Rect, host::Vec2;

void UIMeshRenderer::Draw(host::DrawContext& context) {
    Graphic::Draw(context);
    if (points.empty()) return;
    Rect bounds{{points[0].x, points[0].y}, {points[0].x, points[0].y}};
    for (auto& point : points) bounds = bounds.ExtendedTo({point.x, point.y});
    // With scale 2 and a centre of (3, 1), the offset is (-6, -2), so the centre lands on (0, 0).
    const host::Affine toCenter{{scale, 0}, {0, scale}, bounds.center() * -scale};
    colors_.resize(points.size());
    host::Color tint = Tint();
    tint.a *= context.alpha;
    context.canvas.batcher.DrawMesh(context.toScreen * toCenter, {points, uvs, colors_, triangles}, {}, tint,
                                    context.clip, GetPaint());
}

}
