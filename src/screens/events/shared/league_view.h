#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// The badge and name of a league class.
class LeagueView : public View {
public:
    struct Param {
        int leagueIconIndex = 0;  // a LeagueWeeklyClass, used as the index of its badge
        std::string leagueText;
        host::Color32 leagueColor;
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = LeagueView;
        View::VisitFields(visit), visit("leagueIcon", &Self::leagueIcon);
        visit("leagueText", &Self::leagueText);
    }

private:
    Ref<host::Image> leagueIcon;  // its object also has a SpritesComponent with all badges
    Ref<host::Text> leagueText;
};

}
