#include "engine_ext/widgets/effect/animate_tiled_texture.h"

namespace velmorine {

void AnimateTiledTexture::Created() {
    auto& material = object().Get<host::Graphic>()->material;
    material = material ? material->Copy() : std::make_shared<host::Material>("Tiled");
    Part().scale = {1.f / Columns, 1.f / Rows};
}

host::Routine AnimateTiledTexture::UpdateTiling() {
    do {
        for (int row = Rows - 1; row >= 0; --row)
            for (int column = 0; column < Columns; ++column) {
                Part().offset = {float(column) / Columns, float(row) / Rows};
                co_await host::Seconds(1 / FramesPerSecond);
            }
    } while (!RunOnce);
}

}
