/*
 * Shows the card and its material, then plays the upgrade once the result is known. RefreshResult
 * stores the new card in Param and starts OnTask, which plays one clip before the switch to the
 * result and one after it. The picture itself changes when OnEvent receives event 0.
 */
#include "screens/cards/growth/card_upgrade_popup.h"

namespace velmorine {

void CardUpgradePopup::OnPopupDidStart() {
    CardGrowthPopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    card->Refresh(param.cardParam), material->Refresh(param.materialParam);
    skillText->text = param.skillText, skillInfoText->text = param.skillInfoText;
}

void CardUpgradePopup::RefreshResult(const CardLargeView::Param& cardParam, const CardLevelView::Param& levelParam,
                                     const CardAbilityView::Param& abilityParam, const std::string& skillInfo) {
    // Only stored here, not drawn: the old picture stays until event 0 reads the new one from
    // Param.
    GetParam<Param>().cardParam = cardParam;
    level->Refresh(levelParam), ability->Refresh(abilityParam);
    skillInfoText->text = skillInfo;
    Start(OnTask(cardParam.grade));
}

host::Routine CardUpgradePopup::OnTask(CardGrade grade) {
    constexpr int combineClipIndex = 0, resultClipIndex = 1;
    EnterExecuteState();
    // Each clip is awaited, so the OK button can't appear before both have ended.
    co_await PlayClip(combineClipIndex);
    ShowResult();
    card->ShowAnimation(grade);
    co_await PlayClip(resultClipIndex);
    ShowOkButton();
}

void CardUpgradePopup::OnEvent(int eventIndex) {
    constexpr int upgradeEventIndex = 0, soundEventIndex = 1;
    if (eventIndex == upgradeEventIndex) card->Refresh(GetParam<Param>().cardParam);
    else if (eventIndex == soundEventIndex) PlaySound(PopupSoundType::CardLevelupResult);
}

}
