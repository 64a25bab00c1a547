#pragma once
#include "widgets/image/poly_sprite.h"

namespace velmorine {

// A picture that lies on the lanes of an IngameRenderer above it: a part of the road that narrows with them. It is as
// wide as its object says, in lanes, and stands in the middle of one, or beside it.
class FanSprite : public UIPolySprite {
public:
    float lane = 0;          // that of its middle; whole numbers are the mid-lines on which notes run
    float lanes = 1;         // its width
    float from = 0, to = 1;  // along the road: 0 is the vanishing point, 1 the judgement line
    void Place();            // after one of these has changed

    void Created() override { Place(); }
    static void Fields(auto& f) {
        UIPolySprite::Fields(f), f("lane", &FanSprite::lane), f("lanes", &FanSprite::lanes);
        f("from", &FanSprite::from), f("to", &FanSprite::to);
    }
};

}
