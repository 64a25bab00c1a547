#include "widgets/image/batch_sprite_sorter.h"

namespace velmorine {

using host::Vec2;

void UIBatchSpriteSorter::Created() {
    const size_t quads = std::max(0, RectangleMaxNum);
    list_.reserve(quads), keys_.reserve(quads);
    points_.resize(quads * 4), uvs_.resize(quads * 4), colors_.resize(quads * 4);
}

void UIBatchSpriteSorter::EndUpdate() {
    keys_.clear();
    for (size_t i = 0; i < list_.size(); ++i)  // unsigned, the sign's bit would put negative orders last
        keys_.push_back(uint64_t(uint32_t(list_[i]->Order) ^ 1u << 31) << 32 | i);
    if (IsSorting && !std::is_sorted(keys_.begin(), keys_.end())) std::sort(keys_.begin(), keys_.end());
}

void UIBatchSpriteSorter::Fill() {
    runs_.clear();
    size_t end = 0;  // of the points written
    for (const uint64_t key : keys_) {
        const UIBatchSprite::Record& each = *list_[uint32_t(key)];
        if (runs_.empty() || runs_.back().texture != each.texture) runs_.push_back({each.texture, 0});
        const size_t last = std::min<size_t>(each.count * 4, each.pos.size());
        if (end + last > points_.size()) {
            const size_t room = (end + last) * 2;
            points_.resize(room), uvs_.resize(room), colors_.resize(room);
        }
        for (size_t quad = each.start * 4; quad < last; quad += 4, end += 4) {
            const host::Vec2* uv = &each.uv[quad < each.uv.size() ? quad : quad % each.uv.size()];
            for (int i = 0; i < 4; ++i) {
                points_[end + i] = {each.pos[quad + i].x, each.pos[quad + i].y, 0};
                uvs_[end + i] = uv[i], colors_[end + i] = each.color;
            }
        }
        runs_.back().end = end;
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
        place.canvas.batcher.Add(
            place.toScreen,
            {{points_.data() + from, count}, {uvs_.data() + from, count}, {colors_.data() + from, count}, {}}, sprite,
            tint, place.clip, paint);
        from = run.end;
    }
}

}
