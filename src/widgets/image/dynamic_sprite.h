#pragma once
#include "widgets/image/sprite.h"

namespace velmorine {

// Shows a part of its picture, stretched to the size of its object.
class UIDynamicSprite : public UISprite {
public:
    struct Part {  // from the lower left corner of the picture, in units
        float x = 0, y = 0, width = 0, height = 0;
        friend bool operator==(Part, Part) = default;
        static void Fields(auto& f) {
            f("x", &Part::x), f("y", &Part::y), f("width", &Part::width), f("height", &Part::height);
        }
    };
    Part OffsetRect;
    bool IsAdvanced = false;  // else the whole picture shows, whatever OffsetRect says

    host::Rect Padding;  // moves the edges of that part by so many units, y up

    host::Rect RenderingRect() const;  // the part that shows, with the padding, and in texture coordinates
    host::Rect RenderingUV();
    host::Rect UV();  // OffsetRect in texture coordinates; to set it takes the whole pixels next to them
    void SetUV(const host::Rect& uv);

    void ResetUV();  // OffsetRect is the whole picture
    void ResetUV_All() { ResetUV(), Padding = {}; }

    host::Vec2 NativeSize() override;
    static void Fields(auto& f) {
        UISprite::Fields(f), f("OffsetRect", &UIDynamicSprite::OffsetRect);
        f("IsAdvanced", &UIDynamicSprite::IsAdvanced), f("Padding", &UIDynamicSprite::Padding);
    }

protected:
    void Fill(const UIAtlas::Sprite& sprite, const host::Place& place, const host::Paint& paint) override;

private:
    host::Rect ToUV(const host::Rect& part);
};

// Gives a sprite the part to show that a clip moves here, whenever that changes. In between, others may set it.
class UIDynamicSpriteUVAnimation : public host::Component {
public:
    UIDynamicSprite::Part OffsetRect;
    Ref<UIDynamicSprite> sprite;  // that of its own object, if none is named

    void ResetUV();  // starts from the part that the sprite shows

    UIDynamicSpriteUVAnimation() { order = 10; }  // after clips
    void LateUpdate() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("OffsetRect", &UIDynamicSpriteUVAnimation::OffsetRect);
        f("sprite", &UIDynamicSpriteUVAnimation::sprite, true);
    }

private:
    UIDynamicSprite::Part last_;
};

}
