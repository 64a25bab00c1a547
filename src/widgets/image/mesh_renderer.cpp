#include "widgets/image/mesh_renderer.h"

namespace velmorine {

using host::Rect, host::Vec2;

void UIMeshRenderer::Draw(host::Place& place) {
    Graphic::Draw(place);
    if (points.empty()) return;
    Rect bounds{{points[0].x, points[0].y}, {points[0].x, points[0].y}};
    for (auto& point : points) bounds = bounds.Around({point.x, point.y});
    const host::Affine toCenter{{scale, 0}, {0, scale}, bounds.center() * -scale};
    colors_.resize(points.size());
    host::Color tint = Tint();
    tint.a *= place.alpha;
    place.canvas.batcher.Add(place.toScreen * toCenter, {points, uvs, colors_, triangles}, {}, tint, place.clip,
                             Brush());
}

}
