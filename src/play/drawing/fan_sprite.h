#pragma once
#include "widgets/image/poly_sprite.h"

namespace velmorine {

// A sprite that lies on the lanes of the IngameRenderer above it in the object tree, and narrows towards the vanishing
// point as they do.
class FanSprite : public UIPolySprite {
public:
    float lane = 0;          // lane number at its centre; fractions are between two lanes
    float lanes = 1;         // width in lanes
    float from = 0, to = 1;  // extent along the road: 0 is the vanishing point, 1 the judgement line
    void UpdateCorners();    // call after changing the values above

    void OnCreated() override { UpdateCorners(); }
    static void VisitFields(auto& visit) {
        UIPolySprite::VisitFields(visit), visit("lane", &FanSprite::lane), visit("lanes", &FanSprite::lanes);
        visit("from", &FanSprite::from), visit("to", &FanSprite::to);
    }
};

}
