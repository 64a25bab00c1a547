#pragma once
#include "widgets/image/sprite.h"

namespace velmorine {

// Draws an image as a quadrilateral with freely placed corners.
class UIPolySprite : public UISprite {
public:
    // Offsets of the top left, bottom left, top right and bottom right corners from the centre of ImageRect(), in
    // units.
    host::Vec2 LT, LB, RT, RB;

    // The point of the image shown at each corner, from (0, 0) at the lower left to (1, 1) at the upper right.
    host::Vec2 LTUV{0, 1}, LBUV, RTUV{1, 1}, RBUV{1, 0};
    host::Rect Padding;  // added to OuterOffset, which moves the edges of the visible part, in units, y up

    host::Vec2 CurLeftTopPos() const { return object().box.pos + LT; }
    host::Vec2 CurLeftBottomPos() const { return object().box.pos + LB; }
    host::Vec2 CurRightTopPos() const { return object().box.pos + RT; }
    host::Vec2 CurRightBottomPos() const { return object().box.pos + RB; }

    void SetRect();  // resets the corners to a rectangle of the object's size and calls SetUV()
    void SetUV();    // resets LTUV, LBUV, RTUV and RBUV, but not `Padding`

    static void VisitFields(auto& visit) {
        UISprite::VisitFields(visit), visit("LT", &UIPolySprite::LT), visit("LB", &UIPolySprite::LB);
        visit("RT", &UIPolySprite::RT), visit("RB", &UIPolySprite::RB), visit("LTUV", &UIPolySprite::LTUV);
        visit("LBUV", &UIPolySprite::LBUV), visit("RTUV", &UIPolySprite::RTUV), visit("RBUV", &UIPolySprite::RBUV);
        visit("Padding", &UIPolySprite::Padding);
    }

protected:
    void Fill(const UIAtlas::Sprite& sprite, const host::DrawContext& context, const host::Paint& paint) override;
};

}
