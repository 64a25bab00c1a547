#pragma once
#include "foundation/collection/fixed_pool.h"
#include "widgets/image/atlas.h"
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
    struct Record {
        int Order = 0;             // lesser ones are drawn first
        float deltaTime = 0;       // the caller's
        int sprIdx = -1;           // whose uv it has
        int start = 0, count = 1;  // the first quad that shows, and the one behind the last
        host::Color32 color;
        // Four for each quad: top right, bottom right, bottom left, top left. Units of the sorter, y up.
        std::span<host::Vec2> pos;
        std::span<host::Vec2> uv;  // where there are fewer than places, they repeat
        const host::Texture* texture = nullptr;

        void UpdatePosition(host::Vec2 at, host::Vec2 size, host::Vec2 pivot = {0.5f, 0.5f});
        void UpdatePositionAndRotation(host::Vec2 at, host::Vec2 size, float degrees, host::Vec2 pivot = {0.5f, 0.5f});
        void UpdateUV(const UIBatchSprite& sprites, int sprIdx);
    };
    struct Entry {
        int order;
        const Record* record;
    };
    using RenderOrder = std::vector<Entry>;

    struct UVSet {
        int Index = 0;                                                         // of the sprite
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

    void Reset();              // after SpriteMaxCount or UVSets have changed
    void ChangeSpriteNames();  // after SpriteNames, their prefix or the atlas have changed

    void BeginUpdate();
    Record& RenderSprite(int order);  // throws std::overflow_error once SpriteMaxCount are out
    void EndUpdate(RenderOrder& list);
    int SpriteRenderCount() const;

    // Empty for a picture that is not there.
    host::Rect GetSpriteUV(int sprIdx) const;
    const host::Texture* TextureOf(int sprIdx) const;

    void Created() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("Atlas", &UIBatchSprite::Atlas), f("SpriteMaxCount", &UIBatchSprite::SpriteMaxCount);
        f("SpriteNames", &UIBatchSprite::SpriteNames), f("SpriteNamePrefix", &UIBatchSprite::SpriteNamePrefix);
        f("UVSets", &UIBatchSprite::UVSets);
    }

protected:
    int quadCapacity_ = 1, uvCapacity_ = 1;

private:
    std::vector<const UIAtlas::Sprite*> sprites_;  // by index; null for one that is not there
    std::vector<host::Vec2> places_, uvs_;         // of all records
    std::unique_ptr<FixedPool<Record>> pool_;
};

// The same for polygons. Whoever takes a record writes `pos`, `uv`, `start` and `count` himself.
class UIBatchPolySprite : public UIBatchSprite {
public:
    int QuadCapacity = 16, UVCapacity = 1;  // of each record
    void Created() override;
    static void Fields(auto& f) {
        UIBatchSprite::Fields(f), f("QuadCapacity", &UIBatchPolySprite::QuadCapacity);
        f("UVCapacity", &UIBatchPolySprite::UVCapacity);
    }
};

// The widget that draws what one or more of them hold.
class UIBatchSpriteSorter : public UIWidget {
public:
    bool IsSorting = true;    // by order; else as they came
    int RectangleMaxNum = 0;  // quads that it has room for from the start

    void BeginUpdate();
    UIBatchSprite::RenderOrder& UpdateRenderingOrder();
    void EndUpdate();

    void Created() override;
    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) {
        UIWidget::Fields(f), f("IsSorting", &UIBatchSpriteSorter::IsSorting);
        f("RectangleMaxNum", &UIBatchSpriteSorter::RectangleMaxNum);
    }

private:
    struct Run {  // of quads with one texture
        const host::Texture* texture;
        size_t first, end;
    };
    void Refill();

    UIBatchSprite::RenderOrder list_;
    std::vector<host::Vec3> points_;
    std::vector<host::Vec2> uvs_;
    std::vector<host::Color32> colors_;
    std::vector<Run> runs_;
    bool changed_ = false;
};

}
