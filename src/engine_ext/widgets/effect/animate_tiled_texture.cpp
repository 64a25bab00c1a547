#include "engine_ext/widgets/effect/animate_tiled_texture.h"

namespace velmorine {

void AnimateTiledTexture::OnCreated() {
    auto* graphic = object().Get<host::Graphic>();
    if (!graphic) return;
    graphic->material = graphic->material ? graphic->material->Copy() : std::make_shared<host::Material>("Tiled");
    (*graphic->material)["_DissolveTex1"].scale = {1.f / Columns, 1.f / Rows};
}

void AnimateTiledTexture::ShowFrame(host::Vec2 offset) const {
    const auto* graphic = object().Get<host::Graphic>();
    if (graphic && graphic->material) (*graphic->material)["_DissolveTex1"].offset = offset;
}

host::Routine AnimateTiledTexture::UpdateTiling() {
    do {
        for (int row = Rows - 1; row >= 0; --row)
            for (int column = 0; column < Columns; ++column) {
                ShowFrame({float(column) / Columns, float(row) / Rows});
                co_await host::Seconds(1 / FramesPerSecond);
            }
    } while (!RunOnce);
}

}
