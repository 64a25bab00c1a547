#include "screens/events/shared/league_view.h"

namespace velmorine {

void LeagueView::Refresh(const Param& param) {
    if (const auto* badges = leagueIcon->object().Get<SpritesComponent>())
        UIExtension::SetSprite(leagueIcon, badges->GetSpriteCache(param.leagueIconIndex));
    leagueText->text = param.leagueText;
    const auto [r, g, b, a] = param.leagueColor;
    leagueText->color = {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
}

}
