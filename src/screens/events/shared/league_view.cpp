/*
 * Shows a league's badge, name and colour; without a SpritesComponent on the icon, the badge stays
 * unchanged.
 */
#include "screens/events/shared/league_view.h"

namespace velmorine {

void LeagueView::Refresh(const Param& param) {
    if (const auto* badgeSprites = leagueIcon->object().Get<SpritesComponent>())
        UIExtension::SetSprite(leagueIcon, badgeSprites->GetSpriteCache(param.leagueIconIndex));
    leagueText->text = param.leagueText;
    leagueText->color = param.leagueColor;
}

}
