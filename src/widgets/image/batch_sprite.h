#pragma once
#include "foundation/collection/fixed_pool.h"
#include "widgets/image/atlas.h"
#include "widgets/image/batch_spritable.h"
#include "widgets/widget.h"

#include <span>

namespace velmorine {

// Hundreds of small pictures that are placed anew in each frame, without an object for each. In a frame:
//     sorter.BeginUpdate(), sprites.BeginUpdate();
//     auto& each = sprites.RenderSprite(order);
//     each.UpdatePosition(at, size);
//     if (each.sprIdx != index) each.UpdateUV(sprites, index);
//     sprites.EndUpdate(sorter.UpdateRenderingOrder()), sorter.EndUpdate();
class UIBatchSprite : public host::Component {
public:
    // One picture, or a polygon of several quads. It keeps what it held when it is handed out again, but for its order.
    struct Record final : IBatchSpritable {
        float deltaTime = 0;  // the caller's
        int sprIdx = -1;      // whose uv it has
        host::Color32 color;
        std::span<host::Vec2> pos;  // four for each quad
        std::span<host::Vec2> uv;   // where there are fewer than places, they repeat

        void UpdatePosition(host::Vec2 at, host::Vec2 size, host::Vec2 pivot = {0.5f, 0.5f});
        void UpdatePositionAndRotation(host::Vec2 at, host::Vec2 size, float degrees, host::Vec2 pivot = {0.5f, 0.5f});
        void UpdateUV(const UIBatchSprite& sprites, int sprIdx);
        // With the edges of the picture moved by so many units, y up.
        void UpdateUV(const UIBatchSprite& sprites, int sprIdx, const host::Rect& offset);

        host::Vec2 GetPosition(int corner) const override { return pos[corner]; }
        host::Vec2 GetUV(int corner) const override { return uv[corner % uv.size()]; }
        host::Color32 GetColor(int) const override { return color; }
        size_t Write(host::Vec3* points, host::Vec2* uvs, host::Color32* colors) const override;

    private:
        void Show(const UIBatchSprite& sprites, int sprIdx, const host::Rect& part);
    };

    // A part of a picture, worked out once.
    struct UVSet {
        int Index = 0;                                                         // of the picture
        float xMinOffset = 0, xMaxOffset = 0, yMinOffset = 0, yMaxOffset = 0;  // units by which its edges move
        host::Rect UV;
        static void Fields(auto& f) {
            f("Index", &UVSet::Index), f("xMinOffset", &UVSet::xMinOffset), f("xMaxOffset", &UVSet::xMaxOffset);
            f("yMinOffset", &UVSet::yMinOffset), f("yMaxOffset", &UVSet::yMaxOffset);
        }
    };

    std::string Atlas;         // its folder of art
    int SpriteMaxCount = 256;  // in a frame
    std::vector<std::string> SpriteNames;
    std::string SpriteNamePrefix;
    std::vector<UVSet> UVSets;

    void Reset();              // after SpriteMaxCount has changed
    void ChangeSpriteNames();  // after the atlas, a name, the prefix or a UVSet has changed

    void BeginUpdate();
    Record& RenderSprite(int order);  // throws std::overflow_error once SpriteMaxCount are out
    void EndUpdate(std::vector<const IBatchSpritable*>& list);
    int SpriteRenderCount() const { return pool_->Count(); }

    host::Rect GetSpriteUV(int sprIdx) const;  // empty for a picture that is not there, or an index that is none
    host::Rect CalcSpriteUV(int sprIdx, const host::Rect& offset) const;
    const host::Texture* TextureOf(int sprIdx) const;

    void Created() override { Reset(); }
    static void Fields(auto& f) {
        Component::Fields(f), f("Atlas", &UIBatchSprite::Atlas), f("SpriteMaxCount", &UIBatchSprite::SpriteMaxCount);
        f("SpriteNames", &UIBatchSprite::SpriteNames), f("SpriteNamePrefix", &UIBatchSprite::SpriteNamePrefix);
        f("UVSets", &UIBatchSprite::UVSets);
    }

protected:
    struct Capacity {
        int quads = 1, uvs = 1;  // of each record
    };
    virtual Capacity CapacityOfRecords() const { return {}; }

private:
    const UIAtlas::Sprite* SpriteAt(int sprIdx) const;

    std::vector<const UIAtlas::Sprite*> sprites_;  // by index; null for one that is not there
    std::vector<host::Vec2> pos_, uv_;             // of all records
    std::unique_ptr<FixedPool<Record>> pool_;
};

// The same for polygons. Whoever takes a record writes `pos`, `uv`, `start` and `count` himself, and `texture` if the
// atlas has more than one.
class UIBatchPolySprite : public UIBatchSprite {
public:
    int QuadCapacity = 16, UVCapacity = 1;  // of each record; with a UVCapacity of 1, all quads show the same
    static void Fields(auto& f) {
        UIBatchSprite::Fields(f), f("QuadCapacity", &UIBatchPolySprite::QuadCapacity);
        f("UVCapacity", &UIBatchPolySprite::UVCapacity);
    }

private:
    Capacity CapacityOfRecords() const override { return {std::max(1, QuadCapacity), std::max(1, UVCapacity)}; }
};

}
