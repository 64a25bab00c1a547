/*
 * Fills the weekly league popups from their `Param` as they start. Each override runs its base
 * class's start first, then sets its own texts and sprites. Enum and flag values serve directly as
 * sprite indexes, so the sprite order must match them.
 */
#include "screens/events/league/league_result_popups.h"

#include "basic/locale_control.h"
#include "shared_ui/events/medal.h"
#include "shell/text_format.h"

namespace velmorine {

void LeagueWeeklyResultPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    const auto getMessage = [](int index) { return LocaleControl::GetString(textId, LocaleType::Message, index); };
    subjectText->text = getMessage(0), guideText->text = getMessage(param.hasRewards ? 2 : 3);
    rankText->text = FormatText(getMessage(1), {param.ranking});
    ShowMedal(rankImage, *iconSprites, *rankText, param.ranking);
    UIExtension::SetSprite(effect, effectSprites->GetSpriteCache(param.state));

    constexpr int classesPerTier = 3;
    currentLeagues->Refresh(param.currentLeagueParam);
    // Integer division turns a class index into its tier: index 7 gives 7 / 3 = 2, so the third
    // effect is switched on and the others off.
    for (int tier = 0; tier < std::ssize(tierEffects); ++tier)
        tierEffects[size_t(tier)]->SetActive(tier == param.currentLeagueParam.leagueIconIndex / classesPerTier);
    UIExtension::SetSprite(popupBackGround, popupBGSprites->GetSpriteCache(int(param.isEvent)));
}

void LeagueWeeklyReversalPopup::OnPopupDidStart() {
    ReversalPopup::OnPopupDidStart();
    UIExtension::SetSprite(popupBackGround, popupBGSprites->GetSpriteCache(int(GetParam<Param>().isEvent)));
}

}
