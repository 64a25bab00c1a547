/*
 * Draws the popup for advancing to the next rank: a strip of ranks, the missions, the reward and
 * one of two buttons. A refresh copies everything from the popup's parameters into the child
 * views. Refreshing the missions also works out whether all are complete, and this decides between
 * the OK button and the one for advancing at once. Clicks leave the popup as events for its owner
 * to handle.
 */
#include "screens/profile/missions/user_advancement_popup.h"

#include "foundation/text/number_text.h"

#include <algorithm>

namespace velmorine {

bool UserAdvancementMissionView::Refresh(const std::string& progressText, const Param* param) {
    progressBase->SetActive(param), completeAnim->object().SetActive(param && param->isCompleted);
    if (!param) return false;
    description->SetText(param->description);
    number->text = StringExtension::ToCommaSeparatedStringL(param->value) + " / " +
                   StringExtension::ToCommaSeparatedStringL(param->valueMax);
    // The fill is a share from 0 to 1: 3 of 4 gives 0.75, and 12 of 10 is limited to 1. A maximum
    // of 0 would divide by zero, so it counts as full.
    gaugeBar->fill = param->valueMax > 0 ? std::clamp(float(param->value) / float(param->valueMax), 0.f, 1.f) : 1;
    const float alpha = param->isCompleted ? completeAlpha : 1;
    description->SetAlpha(alpha);
    number->color.a = gaugeBackground->color.a = gaugeBar->color.a = alpha;
    progress->object().SetActive(!param->isCompleted), progress->text = progressText;
    // The animation's object was already activated above for completed missions. Without
    // `isAnimation` it is shown but not played.
    if (param->isCompleted && param->isAnimation) completeAnim->Play("complete");
    return param->isCompleted;
}

void UserAdvancementStatusView::Refresh(int index, int currentIndex, const std::string& starTitle,
                                        const std::string& levelRange) {
    // Colours repeat when there are more ranks than colours: with 5 colours, rank 6 uses colour 1
    // and its line runs to colour 2. `enabledColors` must not be empty, and `disabledColors` needs
    // at least as many entries, since the same indexes are used for both.
    const size_t colorCount = enabledColors.size(), colorIndex = size_t(index) % colorCount,
                 nextColorIndex = size_t(index + 1) % colorCount;
    // `currentIndex` is the rank being worked towards. Lower ranks are reached and higher ones
    // later, so exactly one of the three looks is active.
    const bool isReached = index < currentIndex;
    const bool isLater = index > currentIndex;
    before->object().SetActive(isReached), after->object().SetActive(isLater);
    now->object().SetActive(!isReached && !isLater);
    UIExtension::SetSprite(before, starSprites->GetSpriteCache(index));
    UIExtension::SetSprite(nowStar, starSprites->GetSpriteCache(index));
    UIExtension::SetSprite(after, afterSprites->GetSpriteCache(colorIndex));
    nowTitle->text = starTitle, nowTitle->color = nowLine->color = enabledColors[colorIndex];
    circle->color = level->color = isLater ? disabledColors[colorIndex] : enabledColors[colorIndex];
    // The line to the next rank lights up only when this rank has been reached, so the line
    // leaving the current rank still has disabled colours.
    const auto& lineColors = isReached ? enabledColors : disabledColors;
    barGradient->color = lineColors[colorIndex], bar->color = lineColors[nextColorIndex];
    level->text = levelRange;
}

void UserAdvancementStatusView::SetLineToNextVisible(bool isVisible) { bar->object().SetActive(isVisible); }

void UserAdvancementPopup::OnRefresh() {
    Popup::OnRefresh();
    // RefreshMissions sets `isAllComplete`, so it must run before the buttons are chosen below.
    RefreshStatus(), RefreshMissions(), RefreshReward();
    const auto& param = GetParam<Param>();
    SetBtnOkVisible(isAllComplete), btnImmediately->object().SetActive(!isAllComplete);
    btnImmediately->SetText(param.btnImmediatelyText);
    btnImmediately->SetPrice(StringExtension::ToCommaSeparatedStringI(param.price));
}

void UserAdvancementPopup::RefreshStatus() {
    const auto& param = GetParam<Param>();
    const int viewCount = int(status.size()), rankCount = int(param.rangeList.size());
    // Keeps the next rank at the preferred position unless the strip would run past either end.
    // With 7 views, a centre of 3 and 10 ranks, rank 5 starts the strip at 2, rank 1 gives -2 and
    // starts at 0, and rank 9 gives 6 and starts at 3. The inner max covers fewer ranks than
    // views, since std::clamp requires an upper bound no lower than the lower one.
    const int firstRank = std::clamp(param.starType - statusCenterIndex, 0, std::max(rankCount - viewCount, 0));
    for (int i = 0; i < viewCount; ++i) {
        const int rank = firstRank + i;
        status[size_t(i)]->object().SetActive(rank < rankCount);
        if (rank >= rankCount) continue;
        status[size_t(i)]->Refresh(rank, param.starType, param.starTitle, param.rangeList[size_t(rank)]);
        // The last visible rank has no neighbour to its right, whether the views or the ranks run
        // out first.
        status[size_t(i)]->SetLineToNextVisible(i + 1 < viewCount && rank + 1 < rankCount);
    }
}

void UserAdvancementPopup::RefreshMissions() {
    const auto& param = GetParam<Param>();
    missionHeader->text = param.missionHeader;
    // Starts from true on every refresh. `&=` doesn't short-circuit, so every view is refreshed
    // even after an incomplete mission.
    isAllComplete = true;
    for (size_t i = 0; i < missions.size(); ++i)
        isAllComplete &= missions[i]->Refresh(param.progressText,
                                              i < param.missionParams.size() ? &param.missionParams[i] : nullptr);
}

void UserAdvancementPopup::RefreshReward() {
    const auto& param = GetParam<Param>();
    rewardHeader->text = param.rewardHeader;
    rewardProduct->Refresh(param.productParam);
}

bool UserAdvancementPopup::OnClickOverride(host::SceneObject* clicked) {
    // `btnOk` is tested before use because it may be unset. Only its click becomes a Reward event
    // and returns false.
    const bool isReward = btnOk && clicked == &btnOk->object();
    if (isReward) DoEvent(EventType::Reward);
    return !isReward;
}

}
