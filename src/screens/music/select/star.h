#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

// Shows how many stars the player has earned for a song. The colour of the stars depends on the difficulty.
class Star : public View {
public:
    // Indices of the images in the SpritesComponent.
    static constexpr int STAR_OFF = 0, STAR_ON_BRONZE = 1, STAR_ON_SILVER = 2, STAR_ON_GOLD = 3;

    // If `isSmall` is true, uses starOnSize and starOffSize instead of the images' own sizes.
    void Refresh(int count, bool isSmall, Difficult difficult);

    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("stars", &Star::stars);
        visit("starEffects", &Star::starEffects), visit("starColors", &Star::starColors);
        visit("starOnSize", &Star::starOnSize), visit("starOffSize", &Star::starOffSize);
    }

private:
    std::vector<Ref<host::Image>> stars, starEffects;  // from left to right
    std::vector<host::Color> starColors;               // indexed by difficulty
    host::Vec2 starOnSize{24, 24}, starOffSize{24, 24};
};

}
