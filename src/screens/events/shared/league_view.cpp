#include "screens/events/shared/league_view.h"

namespace velmorine {

void LeagueView::Refresh(const Param& param) {
    if (const auto* badges = leagueIcon->object().Get<SpritesComponent>())
        UIExtension::SetSprite(leagueIcon, badges->GetSpriteCache(param.leagueIconIndex));
    leagueText->text = param.leagueText;
    leagueText->color = param.leagueColor;
}

}
