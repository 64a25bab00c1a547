#pragma once
#include "widgets/image/sprite.h"

namespace velmorine {

// Shows part of an image, stretched to the size of its object.
class UIDynamicSprite : public UISprite {
public:
    struct Part {  // in units, from the lower left corner of the image
        float x = 0, y = 0, width = 0, height = 0;
        friend bool operator==(Part, Part) = default;
        static void VisitFields(auto& visit) {
            visit("x", &Part::x), visit("y", &Part::y), visit("width", &Part::width), visit("height", &Part::height);
        }
    };
    Part OffsetRect;
    bool IsAdvanced = false;  // if false, drawing resets OffsetRect to the whole image

    host::Rect Padding;  // moves the edges of the visible part by this many units, y up

    // These two functions return the visible part, including `Padding`, in units or in texture coordinates.
    host::Rect RenderingRect() const;
    host::Rect RenderingUV();
    host::Rect UV();  // `OffsetRect` in texture coordinates; SetUV() rounds it to whole pixels
    void SetUV(const host::Rect& uv);

    void ResetUV();  // sets OffsetRect to the whole image
    void ResetUV_All() { ResetUV(), Padding = {}; }

    host::Vec2 NativeSize() override;
    static void VisitFields(auto& visit) {
        UISprite::VisitFields(visit), visit("OffsetRect", &UIDynamicSprite::OffsetRect);
        visit("IsAdvanced", &UIDynamicSprite::IsAdvanced), visit("Padding", &UIDynamicSprite::Padding);
    }

protected:
    void Fill(const UIAtlas::Sprite& sprite, const host::DrawContext& context, const host::Paint& paint) override;

private:
    host::Rect ToUV(const host::Rect& area);
};

// Lets animation clips move the visible part of a sprite. The sprite is only updated when `OffsetRect` changes here, so
// other code can set the sprite's visible part in between.
class UIDynamicSpriteUVAnimation : public host::Component {
public:
    UIDynamicSprite::Part OffsetRect;
    Ref<UIDynamicSprite> sprite;  // defaults to the sprite on the same object

    void ResetUV();  // copies OffsetRect from the sprite

    UIDynamicSpriteUVAnimation() { order = 10; }  // runs after animation clips
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("OffsetRect", &UIDynamicSpriteUVAnimation::OffsetRect);
        visit("sprite", &UIDynamicSpriteUVAnimation::sprite, true);
    }

private:
    UIDynamicSprite::Part lastOffsetRect_;
};

}
