#include "screens/events/shared/league_view.h"

namespace velmorine {

void LeagueView::Refresh(const Param& param) {
    UIExtension::SetSprite(leagueIcon, leagueSprites->GetSpriteCache(param.leagueIconIndex));
    leagueText->text = param.leagueText;
    const auto [r, g, b, a] = param.leagueColor;
    leagueText->color = {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
}

}
