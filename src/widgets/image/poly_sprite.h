#pragma once
#include "widgets/image/sprite.h"

namespace velmorine {

// Shows its picture on any four corners.
class UIPolySprite : public UISprite {
public:
    // Left and right, top and bottom, from the middle of its object's rectangle, in units.
    host::Vec2 LT, LB, RT, RB;

    // What of the picture each of them shows: 0,0 is its lower left corner, 1,1 the upper right one.
    host::Vec2 LTUV{0, 1}, LBUV, RTUV{1, 1}, RBUV{1, 0};
    host::Rect Padding;  // moves the edges of that by so many units, y up, as OuterOffset does

    // The object's place, plus LT, LB, RT and RB.
    host::Vec2 CurLeftTopPos() const { return object().box.pos + LT; }
    host::Vec2 CurLeftBottomPos() const { return object().box.pos + LB; }
    host::Vec2 CurRightTopPos() const { return object().box.pos + RT; }
    host::Vec2 CurRightBottomPos() const { return object().box.pos + RB; }

    void SetRect();  // the corners of that rectangle, which show all of the picture
    void SetUV();    // all of the picture

    static void Fields(auto& f) {
        UISprite::Fields(f), f("LT", &UIPolySprite::LT), f("LB", &UIPolySprite::LB);
        f("RT", &UIPolySprite::RT), f("RB", &UIPolySprite::RB), f("LTUV", &UIPolySprite::LTUV);
        f("LBUV", &UIPolySprite::LBUV), f("RTUV", &UIPolySprite::RTUV), f("RBUV", &UIPolySprite::RBUV);
        f("Padding", &UIPolySprite::Padding);
    }

protected:
    void Fill(const UIAtlas::Sprite& sprite, const host::Place& place, const host::Paint& paint) override;
};

}
