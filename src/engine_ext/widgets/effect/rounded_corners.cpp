/*
 * Draws a white mask of 128 × 128 pixels whose alpha forms a rounded square, and puts it on the
 * graphic through a new material. This happens once, in OnCreated(), so later changes to `radius`
 * have no effect.
 */
#include "engine_ext/widgets/effect/rounded_corners.h"

#include <cmath>

namespace velmorine {

void RoundedCorners::OnCreated() {
    auto* graphic = object().Get<host::Graphic>();
    if (!graphic) return;
    constexpr int size = 128;
    host::Picture mask{size, size, std::vector<uint32_t>(size * size)};
    const float cornerRadius = radius * size, innerHalfSize = size / 2.f - cornerRadius;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Distance beyond the inner square, 0 inside it. With a radius of 0.08, cornerRadius
            // is 10.24 and innerHalfSize 53.76: at x = 0, dx is 9.74, so mid-edge pixels get
            // coverage 1 and the corner pixel 0.
            const float dx = std::max(std::abs(x + 0.5f - size / 2.f) - innerHalfSize, 0.f);
            const float dy = std::max(std::abs(y + 0.5f - size / 2.f) - innerHalfSize, 0.f);
            const float coverage = std::clamp(cornerRadius - std::hypot(dx, dy) + 0.5f, 0.f, 1.f);
            mask.pixels[y * size + x] = uint32_t(coverage * 255 + 0.5f) << 24 | 0xFFFFFF;
        }
    auto material = std::make_shared<host::Material>("AlphaMask");
    (*material)["_MaskTex"].texture = std::make_shared<host::Texture>(std::move(mask));
    graphic->material = std::move(material);
}

}
