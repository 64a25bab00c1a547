/*
 * Hands out reusable records whose corners lie in two arrays shared by all records. Reset()
 * creates the records and gives each a fixed slice of both arrays. In a frame, BeginUpdate() takes
 * all records back, RenderSprite() hands them out one by one, and EndUpdate() passes pointers to
 * them to the sorter. Images are looked up once, in ChangeSpriteNames(), and then addressed by
 * index.
 */
#include "widgets/image/batch_sprite.h"

#include "foundation/log.h"

#include <numbers>

namespace velmorine {

using host::Rect, host::Vec2;

void UIBatchSprite::Reset() {
    const Capacity capacity = RecordCapacity();
    // The old records hold spans into the arrays, which may be reallocated below, so they go
    // first.
    pool_.reset();
    positions_.assign(size_t(std::max(0, SpriteMaxCount)) * capacity.quadCount * 4, {});
    texCoords_.assign(size_t(std::max(0, SpriteMaxCount)) * capacity.uvQuadCount * 4, {});
    pool_ = std::make_unique<FixedPool<Record>>(
        SpriteMaxCount, SpriteMaxCount, [&, recordIndex = size_t(0)](auto&) mutable {
            auto record = std::make_unique<Record>();
            // With 16 quads per record, record 3 gets the 64 corners from 192 to 255.
            record->pos = std::span(positions_).subspan(recordIndex * capacity.quadCount * 4, capacity.quadCount * 4);
            record->uv =
                std::span(texCoords_).subspan(recordIndex * capacity.uvQuadCount * 4, capacity.uvQuadCount * 4);
            ++recordIndex;
            return record;
        });
    // The allocator refers to local variables of this function, so it must not outlive the call.
    pool_->Allocator = {};
    ChangeSpriteNames();
}

void UIBatchSprite::ChangeSpriteNames() {
    UIAtlas& atlas = UIAtlas::FromFolder(Atlas);
    sprites_.clear();
    for (auto& name : SpriteNames) {
        // Missing images are stored as null, so that indices keep matching SpriteNames.
        sprites_.push_back(atlas.GetSprite(SpriteNamePrefix + name));
        if (!sprites_.back()) Log("atlas \"{}\": image \"{}{}\" not found", Atlas, SpriteNamePrefix, name);
    }
    for (UVSet& uvSet : UVSets)
        uvSet.UV =
            CalcSpriteUV(uvSet.Index, {{uvSet.xMinOffset, uvSet.yMinOffset}, {uvSet.xMaxOffset, uvSet.yMaxOffset}});
}

const UIAtlas::Sprite* UIBatchSprite::FindSprite(int index) const {
    // A negative index turns into a huge size_t, so one comparison rejects it as well.
    return size_t(index) < sprites_.size() ? sprites_[index] : nullptr;
}

Rect UIBatchSprite::GetSpriteUV(int index) const {
    const auto* sprite = FindSprite(index);
    return sprite ? sprite->picture.uv : Rect{};
}

Rect UIBatchSprite::CalcSpriteUV(int index, const Rect& offset) const {
    const auto* sprite = FindSprite(index);
    return sprite ? sprite->UV(offset) : Rect{};
}

const host::Texture* UIBatchSprite::TextureOf(int index) const {
    const auto* sprite = FindSprite(index);
    return sprite ? sprite->picture.texture.get() : nullptr;
}

void UIBatchSprite::BeginUpdate() { pool_->Clear(); }

UIBatchSprite::Record& UIBatchSprite::RenderSprite(int order) {
    Record& record = pool_->Alloc();
    record.Order = order;
    if (!record.texture) record.texture = TextureOf(0);
    return record;
}

void UIBatchSprite::EndUpdate(std::vector<const IBatchSpritable*>& quadGroups) {
    const auto records = pool_->Pool().Pool().first(pool_->Count());
    // These are pointers to the pool's records, not copies. Reset() must not run before the sorter
    // has built its mesh from them.
    quadGroups.insert(quadGroups.end(), records.begin(), records.end());
}

void UIBatchSprite::Record::UpdatePosition(Vec2 pivotPosition, Vec2 size, Vec2 pivot) {
    const Vec2 min = pivotPosition - size * pivot, max = min + size;
    // Right top, right bottom, left bottom, left top; SetImage() must use the same order. At (100,
    // 50) with size (20, 10) and a centered pivot, the corners span (90, 45) to (110, 55).
    pos[0] = max, pos[1] = {max.x, min.y}, pos[2] = min, pos[3] = {min.x, max.y};
}

void UIBatchSprite::Record::UpdatePositionAndRotation(Vec2 pivotPosition, Vec2 size, float degrees, Vec2 pivot) {
    const float radians = degrees * std::numbers::pi_v<float> / 180, cosine = std::cos(radians),
                sine = std::sin(radians);
    // Puts the pivot at the origin first, so that the corners turn around it. Positive angles turn
    // counterclockwise: 90 degrees move (10, 5) to (-5, 10).
    UpdatePosition({}, size, pivot);
    for (Vec2& corner : pos.first(4))
        corner = pivotPosition + Vec2{corner.x * cosine - corner.y * sine, corner.x * sine + corner.y * cosine};
}

void UIBatchSprite::Record::UpdateUV(const UIBatchSprite& batchSprite, int index) {
    SetImage(batchSprite, index, batchSprite.GetSpriteUV(index));
}

void UIBatchSprite::Record::UpdateUV(const UIBatchSprite& batchSprite, int index, const Rect& offset) {
    SetImage(batchSprite, index, batchSprite.CalcSpriteUV(index, offset));
}

size_t UIBatchSprite::Record::Write(host::Vec3* points, Vec2* uvs, host::Color32* colors) const {
    const size_t firstCorner = start * 4, endCorner = std::min<size_t>(count * 4, pos.size());
    for (size_t quadStart = firstCorner; quadStart < endCorner; quadStart += 4, points += 4, uvs += 4, colors += 4) {
        // If there are coordinates for one quad only, the remainder is 0 for every quad and all
        // show the same part.
        const Vec2* quadUvs = &uv[quadStart < uv.size() ? quadStart : quadStart % uv.size()];
        for (int i = 0; i < 4; ++i)
            points[i] = {pos[quadStart + i].x, pos[quadStart + i].y, 0}, uvs[i] = quadUvs[i], colors[i] = color;
    }
    // The sizes are unsigned, so a plain subtraction would wrap around if start lies beyond the
    // end.
    return endCorner > firstCorner ? endCorner - firstCorner : 0;
}

void UIBatchSprite::Record::SetImage(const UIBatchSprite& batchSprite, int index, const Rect& uvArea) {
    // A missing image sets a null texture and, through the empty area, zero coordinates.
    sprIdx = index, texture = batchSprite.TextureOf(index);
    uv[0] = uvArea.max, uv[1] = {uvArea.max.x, uvArea.min.y}, uv[2] = uvArea.min, uv[3] = {uvArea.min.x, uvArea.max.y};
}

}
