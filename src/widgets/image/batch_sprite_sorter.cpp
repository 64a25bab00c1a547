/*
 * Merges quads from many sources into one mesh and draws it with one call per run of equal
 * textures. Between BeginUpdate() and EndUpdate(), sources append pointers to their quads;
 * EndUpdate() then fixes the drawing order. The first OnFill() after that builds the mesh, and
 * later ones reuse it until the next update, so the quads must exist until then.
 */
#include "widgets/image/batch_sprite_sorter.h"

namespace velmorine {

using host::Vec2;

void UIBatchSpriteSorter::OnCreated() {
    const size_t quadCount = std::max(0, RectangleMaxNum);
    quadGroups_.reserve(quadCount), sortKeys_.reserve(quadCount);
    // Resized rather than reserved, because Write() fills these arrays through plain pointers.
    points_.resize(quadCount * 4), uvs_.resize(quadCount * 4), colors_.resize(quadCount * 4);
}

void UIBatchSpriteSorter::EndUpdate() {
    sortKeys_.clear();
    for (size_t i = 0; i < quadGroups_.size(); ++i)  // flips the sign bit so that negative orders come first
        sortKeys_.push_back(uint64_t(uint32_t(quadGroups_[i]->Order) ^ 1u << 31) << 32 | i);
    if (IsSorting && !std::is_sorted(sortKeys_.begin(), sortKeys_.end())) std::sort(sortKeys_.begin(), sortKeys_.end());
}

void UIBatchSpriteSorter::BuildMesh() {
    textureRuns_.clear();
    size_t pointCount = 0;
    for (const uint64_t key : sortKeys_) {
        const IBatchSpritable& quadGroup = *quadGroups_[uint32_t(key)];
        if (textureRuns_.empty() || textureRuns_.back().texture != quadGroup.texture)
            textureRuns_.push_back({quadGroup.texture, 0});
        // Makes room before Write() runs. Doubling keeps reallocations rare: if 108 points are
        // needed, there will be 216.
        if (const size_t neededPointCount = pointCount + std::max(0, quadGroup.count - quadGroup.start) * 4;
            neededPointCount > points_.size())
            points_.resize(neededPointCount * 2), uvs_.resize(neededPointCount * 2),
                colors_.resize(neededPointCount * 2);
        pointCount +=
            quadGroup.Write(points_.data() + pointCount, uvs_.data() + pointCount, colors_.data() + pointCount);
        // A run starts where the previous one ends, so only its end is stored.
        textureRuns_.back().end = pointCount;
    }
}

void UIBatchSpriteSorter::OnFill(const host::DrawContext& context, const host::Paint& paint) {
    if (!std::exchange(isMeshReady_, true)) BuildMesh();
    host::Color tint = color;
    tint.a *= context.alpha;
    host::Paint meshPaint = paint;
    if (!meshPaint.material && !Atlas.empty()) meshPaint.material = UIAtlas::FromFolder(Atlas).spriteMaterial().get();
    size_t start = 0;
    for (const TextureRun& run : textureRuns_) {
        const size_t count = run.end - start;
        host::Sprite sprite;
        // This shared_ptr doesn't own the texture, which DrawMesh() only needs during the call.
        sprite.texture = {std::shared_ptr<void>(), run.texture};
        context.canvas.batcher.DrawMesh(
            context.toScreen,
            {{points_.data() + start, count}, {uvs_.data() + start, count}, {colors_.data() + start, count}, {}},
            sprite, tint, context.clip, meshPaint);
        start = run.end;
    }
}

}
