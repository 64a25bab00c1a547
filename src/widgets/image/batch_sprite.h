#pragma once
#include "foundation/collection/fixed_pool.h"
#include "widgets/image/atlas.h"
#include "widgets/image/batch_spritable.h"
#include "widgets/widget.h"

#include <span>

namespace velmorine {

// Provides a UIBatchSpriteSorter with hundreds of small moving images that don't need scene objects. In every frame:
//     sorter.BeginUpdate(), sprites.BeginUpdate();
//     auto& record = sprites.RenderSprite(order);
//     record.UpdatePosition(position, size);
//     if (record.sprIdx != index) record.UpdateUV(sprites, index);
//     sprites.EndUpdate(sorter.UpdateRenderingOrder()), sorter.EndUpdate();
class UIBatchSprite : public host::Component {
public:
    // An image, or a polygon made of several quads. RenderSprite() reuses old records: it only sets `Order` and, if
    // null, `texture`.
    struct Record final : IBatchSpritable {
        float deltaTime = 0;  // free for use by the caller
        int sprIdx = -1;      // index last passed to UpdateUV(), or -1
        host::Color32 color;
        std::span<host::Vec2> pos;  // four corners per quad
        std::span<host::Vec2> uv;   // repeated if shorter than `pos`

        void UpdatePosition(host::Vec2 pivotPosition, host::Vec2 size, host::Vec2 pivot = {0.5f, 0.5f});
        void UpdatePositionAndRotation(host::Vec2 pivotPosition, host::Vec2 size, float degrees,
                                       host::Vec2 pivot = {0.5f, 0.5f});
        void UpdateUV(const UIBatchSprite& batchSprite, int sprIdx);
        // Like the function above, but moves the edges of the visible part by `offset` units, y up.
        void UpdateUV(const UIBatchSprite& batchSprite, int sprIdx, const host::Rect& offset);

        host::Vec2 GetPosition(int corner) const override { return pos[corner]; }
        host::Vec2 GetUV(int corner) const override { return uv[corner % uv.size()]; }
        host::Color32 GetColor(int) const override { return color; }
        size_t Write(host::Vec3* points, host::Vec2* uvs, host::Color32* colors) const override;

    private:
        void SetImage(const UIBatchSprite& batchSprite, int sprIdx, const host::Rect& uvArea);
    };

    // Part of an image, with precalculated texture coordinates.
    struct UVSet {
        int Index = 0;                                                         // index in SpriteNames
        float xMinOffset = 0, xMaxOffset = 0, yMinOffset = 0, yMaxOffset = 0;  // units by which each edge is moved
        host::Rect UV;
        static void VisitFields(auto& visit) {
            visit("Index", &UVSet::Index), visit("xMinOffset", &UVSet::xMinOffset),
                visit("xMaxOffset", &UVSet::xMaxOffset);
            visit("yMinOffset", &UVSet::yMinOffset), visit("yMaxOffset", &UVSet::yMaxOffset);
        }
    };

    std::string Atlas;         // art folder name
    int SpriteMaxCount = 256;  // maximum number of records per frame
    std::vector<std::string> SpriteNames;
    std::string SpriteNamePrefix;
    std::vector<UVSet> UVSets;

    void Reset();              // call after changing SpriteMaxCount
    void ChangeSpriteNames();  // call after changing Atlas, SpriteNames, SpriteNamePrefix or UVSets

    void BeginUpdate();
    Record& RenderSprite(int order);  // throws std::overflow_error beyond SpriteMaxCount records
    void EndUpdate(std::vector<const IBatchSpritable*>& quadGroups);
    int SpriteRenderCount() const { return pool_->Count(); }

    host::Rect GetSpriteUV(int sprIdx) const;  // empty if the image is missing or the index is invalid
    host::Rect CalcSpriteUV(int sprIdx, const host::Rect& offset) const;
    const host::Texture* TextureOf(int sprIdx) const;

    void OnCreated() override { Reset(); }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("Atlas", &UIBatchSprite::Atlas),
            visit("SpriteMaxCount", &UIBatchSprite::SpriteMaxCount);
        visit("SpriteNames", &UIBatchSprite::SpriteNames), visit("SpriteNamePrefix", &UIBatchSprite::SpriteNamePrefix);
        visit("UVSets", &UIBatchSprite::UVSets);
    }

protected:
    struct Capacity {
        int quadCount = 1;    // maximum number of quads per record
        int uvQuadCount = 1;  // how many quads of a record can have their own texture coordinates
    };
    virtual Capacity RecordCapacity() const { return {}; }

private:
    const UIAtlas::Sprite* FindSprite(int sprIdx) const;

    std::vector<const UIAtlas::Sprite*> sprites_;    // in the order of SpriteNames; null if missing
    std::vector<host::Vec2> positions_, texCoords_;  // storage for the corners of all records
    std::unique_ptr<FixedPool<Record>> pool_;
};

// A UIBatchSprite for polygons. After calling RenderSprite(), set `pos`, `uv`, `start` and `count` of the record, and
// also `texture` if the images in SpriteNames come from several textures.
class UIBatchPolySprite : public UIBatchSprite {
public:
    int QuadCapacity = 16, UVCapacity = 1;  // per record; if UVCapacity is 1, all quads show the same part
    static void VisitFields(auto& visit) {
        UIBatchSprite::VisitFields(visit), visit("QuadCapacity", &UIBatchPolySprite::QuadCapacity);
        visit("UVCapacity", &UIBatchPolySprite::UVCapacity);
    }

private:
    Capacity RecordCapacity() const override { return {std::max(1, QuadCapacity), std::max(1, UVCapacity)}; }
};

}
