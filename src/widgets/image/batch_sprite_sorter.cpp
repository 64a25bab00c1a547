#include "widgets/image/batch_sprite_sorter.h"

namespace velmorine {

using host::Vec2;

void UIBatchSpriteSorter::OnCreated() {
    const size_t quads = std::max(0, RectangleMaxNum);
    list_.reserve(quads), keys_.reserve(quads);
    points_.resize(quads * 4), uvs_.resize(quads * 4), colors_.resize(quads * 4);
}

void UIBatchSpriteSorter::EndUpdate() {
    keys_.clear();
    for (size_t i = 0; i < list_.size(); ++i)  // flips the sign bit so that negative orders come first
        keys_.push_back(uint64_t(uint32_t(list_[i]->Order) ^ 1u << 31) << 32 | i);
    if (IsSorting && !std::is_sorted(keys_.begin(), keys_.end())) std::sort(keys_.begin(), keys_.end());
}

void UIBatchSpriteSorter::Fill() {
    runs_.clear();
    size_t end = 0;  // number of points written so far
    for (const uint64_t key : keys_) {
        const IBatchSpritable& quads = *list_[uint32_t(key)];
        if (runs_.empty() || runs_.back().texture != quads.texture) runs_.push_back({quads.texture, 0});
        if (const size_t needed = end + std::max(0, quads.count - quads.start) * 4; needed > points_.size())
            points_.resize(needed * 2), uvs_.resize(needed * 2), colors_.resize(needed * 2);
        end += quads.Write(points_.data() + end, uvs_.data() + end, colors_.data() + end);
        runs_.back().end = end;
    }
}

void UIBatchSpriteSorter::OnFill(const host::DrawContext& context, const host::Paint& paint) {
    if (!std::exchange(isFilled_, true)) Fill();
    host::Color tint = color;
    tint.a *= context.alpha;
    host::Paint brush = paint;
    if (!brush.material && !Atlas.empty()) brush.material = UIAtlas::FromFolder(Atlas).spriteMaterial().get();
    size_t start = 0;
    for (const Run& run : runs_) {
        const size_t count = run.end - start;
        host::Sprite sprite;
        // This shared_ptr doesn't own the texture, which DrawMesh() only needs during the call.
        sprite.texture = {std::shared_ptr<void>(), run.texture};
        context.canvas.batcher.DrawMesh(
            context.toScreen,
            {{points_.data() + start, count}, {uvs_.data() + start, count}, {colors_.data() + start, count}, {}},
            sprite, tint, context.clip, brush);
        start = run.end;
    }
}

}
