#pragma once
#include "widgets/image/poly_sprite.h"

namespace velmorine {

// A sprite that lies flat on the lanes and narrows towards the vanishing point. It must be a descendant of an
// IngameRenderer, which defines the lanes.
class FanSprite : public UIPolySprite {
public:
    float lane = 0;          // lane at its centre; 2.5 is between lanes 2 and 3
    float lanes = 1;         // width in lanes
    float from = 0, to = 1;  // start and end along the lanes: 0 is the vanishing point, 1 the judgement line
    void UpdateCorners();    // call after changing the values above

    void OnCreated() override { UpdateCorners(); }
    static void VisitFields(auto& visit) {
        UIPolySprite::VisitFields(visit), visit("lane", &FanSprite::lane), visit("lanes", &FanSprite::lanes);
        visit("from", &FanSprite::from), visit("to", &FanSprite::to);
    }
};

}
