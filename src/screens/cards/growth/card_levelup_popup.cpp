/*
 * Plays a level-up in two stages. OnPopupDidStart lays out the cards before the player confirms;
 * RefreshResult, called after the server has accepted, fills the result part and starts OnTask,
 * which plays a combine clip and then a result clip. The clips drive the details by calling
 * OnEvent, which looks up the entry for each material in bonusParams and combineParams. Those
 * lists and targetCardParam must therefore be filled in before RefreshResult is called.
 */
#include "screens/cards/growth/card_levelup_popup.h"

namespace velmorine {

// Null stands for "no entry", which the callers use to hide or empty the matching part.
template <class T> static const T* FindAt(const std::vector<T>& list, int index) {
    return index >= 0 && index < std::ssize(list) ? &list[size_t(index)] : nullptr;
}

void CardLevelupBonusView::Refresh(const Param* param) {
    if (number) number->color = numberColors[param ? 0 : 1];
    image->object().SetActive(param), plus->object().SetActive(param);
    if (empty) empty->SetActive(!param);
    if (flash) flash->SetActive(false);
    if (!param) return;
    if (flash) flash->SetActive(param->type != CardIntensifyType::GOOD);
    image->SetSprite(imageSprits->GetSprite(param->type));
    image->SetNativeSize();
    plus->text = param->plusText;
    // Only the two better results have a colour, so the text keeps its current colour for GOOD.
    if (param->type != CardIntensifyType::GOOD)
        plus->color = plusColors[param->type == CardIntensifyType::SUPER_PERFECT ? 1 : 0];
    // Must come after SetNativeSize, because the position depends on the image's new width.
    ResetPosition();
}

void CardLevelupBonusView::ResetPosition() {
    const host::SceneObject& imageObject = image->object();
    // The width is scaled before the gap is added. With an image at x = 10 that is 40 wide at
    // scale 0.5, and an interval of 8, the text goes to 10 + 20 + 8 = 38.
    plus->object().box.pos.x = imageObject.box.pos.x + imageObject.box.size.x * imageObject.box.scale.x + interval;
}

void CardLevelupPopup::OnPopupDidStart() {
    CardGrowthPopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    // Limited to the slots in the layout, so that neither list is read past its end.
    const int materialCount = int(std::min(param.materialParams.size(), materials.size()));
    targetCard->Refresh(param.targetCardParam), targetLevel->Refresh(param.targetLevelParam);
    targetBonus->object().SetActive(false), combineToast->SetActive(false), max->SetActive(false);
    skip->object().SetActive(false);
    constexpr float arrowOffsetPerCard = -3.5f;  // keeps the arrow centred between the card and the nearest material
    // One material leaves the arrow at 0; three move it to 2 * -3.5 = -7.
    arrow->box.pos.x = float(materialCount - 1) * arrowOffsetPerCard;
    header->text = param.header;
    for (int i = 0; i < std::ssize(materials); ++i) {
        const Material& material = materials[size_t(i)];
        material.rectTransform->SetActive(i < materialCount);
        if (i < materialCount) material.card->Refresh(param.materialParams[size_t(i)]);
    }
    auto& clipStates = animClips->states();
    // The clips are ordered by number of materials, starting with one. With combineStartIndex 0,
    // three materials use clip 2.
    const int clipIndex = combineStartIndex + materialCount - 1;
    if (clipIndex < 0 || clipIndex >= std::ssize(clipStates)) return;
    animClips->Choose(clipStates[size_t(clipIndex)]);
    animClips->Rewind(), animClips->Sample();  // shows the first frame, with all materials in place
}

void CardLevelupPopup::RefreshResult(const CardLevelView::Param& levelParam, const CardAbilityView::Param& abilityParam,
                                     bool isMaxLevel) {
    const auto& bonusParams = GetParam<Param>().bonusParams;
    // Rows beyond the number of bonuses get null and show their empty look.
    for (int i = 0; i < std::ssize(bonus); ++i) bonus[size_t(i)]->Refresh(FindAt(bonusParams, i));
    level->Refresh(levelParam), ability->Refresh(abilityParam);
    Start(OnTask(isMaxLevel, int(bonusParams.size()) - 1));
}

host::Routine CardLevelupPopup::OnTask(bool isMaxLevel, int resultIndex) {
    EnterExecuteState();
    // Set before the clip starts because OnEvent reads it while the clip runs. With three
    // materials it is 2, so event 2 gets the final combine sound and events 0 and 1 the slide
    // sound.
    combinIndex = int(GetParam<Param>().materialParams.size()) - 1;
    co_await PlayClip(combineStartIndex + combinIndex);
    // Silences the combine sounds for events that come from the result clip.
    combinIndex = -1;
    ShowResult();
    skip->object().SetActive(true);
    // UpdateCombine may have left an intermediate level on the card, so the final one is shown
    // again here.
    targetCard->Refresh(GetParam<Param>().targetCardParam);
    co_await PlayClip(resultStartIndex + resultIndex);
    skip->object().SetActive(false);
    ShowOkButton();
    max->SetActive(isMaxLevel);
    maxLevel->SetValue(uint32_t(GetParam<Param>().targetCardParam.level));
}

void CardLevelupPopup::OnEvent(int eventIndex) {
    using enum PopupSoundType;
    constexpr int firstResultEventIndex = 10;
    if (combinIndex >= 0) PlaySound(eventIndex == combinIndex ? CardLevelupCombine1 : CardLevelupSlide);
    // Returns early because an index of 10 or more is not a material and must not reach the
    // lookups below.
    if (eventIndex >= firstResultEventIndex) return PlaySound(CardLevelupResult);
    const auto& param = GetParam<Param>();
    UpdateBonus(param, eventIndex), UpdateCombine(param, eventIndex);
}

void CardLevelupPopup::UpdateBonus(const Param& param, int materialIndex) {
    const auto* bonusParam = FindAt(param.bonusParams, materialIndex);
    // An event without a bonus entry hides the badge left by the previous material.
    targetBonus->object().SetActive(bonusParam);
    if (bonusParam) targetBonus->Refresh(bonusParam);
}

void CardLevelupPopup::UpdateCombine(const Param& param, int materialIndex) {
    const CombineParam* combineParam = FindAt(param.combineParams, materialIndex);
    const bool hasLevelledUp = combineParam && combineParam->afterLevel != combineParam->beforeLevel;
    if (combineParam) targetLevel->Refresh(combineParam->levelParam);
    combineToast->SetActive(hasLevelledUp);
    if (!hasLevelledUp) return;
    // Works on a copy because targetCardParam already holds the card after the whole level-up, and
    // OnTask still needs it. Only the level is replaced, with the one reached after this material.
    CardLargeView::Param cardParam = param.targetCardParam;
    cardParam.level = combineParam->afterLevel;
    targetCard->Refresh(cardParam);
    combineBeforeLevel->SetValue(uint32_t(combineParam->beforeLevel));
    combineAfterLevel->SetValue(uint32_t(combineParam->afterLevel));
}

void CardLevelupPopup::OnSkip() {
    // Moves the clip to its end instead of stopping OnTask, which goes on to show the OK button
    // once PlayClip's wait is over. The button is visible only during the result clip.
    if (host::Clips::State* clip = animClips->currentState()) clip->SetProgress(1);
}

}
