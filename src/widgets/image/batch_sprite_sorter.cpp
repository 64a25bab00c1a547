#include "widgets/image/batch_sprite_sorter.h"

namespace velmorine {

using host::Vec2;

void UIBatchSpriteSorter::Created() {
    const size_t quads = std::max(0, RectangleMaxNum);
    list_.reserve(quads), keys_.reserve(quads);
    points_.reserve(quads * 4), uvs_.reserve(quads * 4), colors_.reserve(quads * 4);
}

void UIBatchSpriteSorter::EndUpdate() {
    keys_.clear();
    for (size_t i = 0; i < list_.size(); ++i)  // unsigned, the sign's bit would put negative orders last
        keys_.push_back(uint64_t(uint32_t(list_[i]->Order) ^ 1u << 31) << 32 | i);
    if (IsSorting && !std::is_sorted(keys_.begin(), keys_.end())) std::sort(keys_.begin(), keys_.end());
}

void UIBatchSpriteSorter::Fill() {
    points_.clear(), uvs_.clear(), colors_.clear(), runs_.clear();
    for (const uint64_t key : keys_) {
        const UIBatchSprite::Record& each = *list_[uint32_t(key)];
        if (runs_.empty() || runs_.back().texture != each.texture) runs_.push_back({each.texture, 0});
        const size_t end = std::min<size_t>(each.count * 4, each.pos.size());
        for (size_t i = each.start * 4; i < end; ++i) {
            points_.push_back({each.pos[i].x, each.pos[i].y, 0});
            uvs_.push_back(each.uv[i % each.uv.size()]);
            colors_.push_back(each.color);
        }
        runs_.back().end = points_.size();
    }
}

void UIBatchSpriteSorter::OnFill(const host::Place& place, const host::Paint& paint) {
    if (!std::exchange(isFilled_, true)) Fill();
    host::Color tint = color;
    tint.a *= place.alpha;
    size_t from = 0;
    for (const Run& run : runs_) {
        const size_t count = run.end - from;
        host::Sprite sprite;
        // The records' atlas keeps its textures; this one must not be freed here.
        sprite.texture = {std::shared_ptr<void>(), run.texture};
        place.canvas.batcher.Add(place.toScreen,
                                 {{&points_[from], count}, {&uvs_[from], count}, {&colors_[from], count}, {}}, sprite,
                                 tint, place.clip, paint);
        from = run.end;
    }
}

}
