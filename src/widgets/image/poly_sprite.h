#pragma once
#include "widgets/image/sprite.h"

namespace velmorine {

// Shows its picture on any four corners.
class UIPolySprite : public UISprite {
public:
    // Left and right, top and bottom, from the middle of its object's rectangle, in units.
    host::Vec2 LT, LB, RT, RB;

    void SetRect();  // the corners of that rectangle

    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) {
        UISprite::Fields(f), f("LT", &UIPolySprite::LT), f("LB", &UIPolySprite::LB);
        f("RT", &UIPolySprite::RT), f("RB", &UIPolySprite::RB);
    }
};

}
