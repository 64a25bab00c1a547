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
    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) {
        UISprite::Fields(f), f("OffsetRect", &UIDynamicSprite::OffsetRect);
        f("IsAdvanced", &UIDynamicSprite::IsAdvanced), f("Padding", &UIDynamicSprite::Padding);
    }

private:
    host::Rect ToUV(const host::Rect& part);
};

}
