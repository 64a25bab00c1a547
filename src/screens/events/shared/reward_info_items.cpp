/*
 * Fills one row of a reward table with a rank, or a range of ranks, and a strip of rewards.
 * Refresh lays everything out and starts loading the icons; Update then moves the strip if it
 * holds more than LoopAmount items. Refresh has to run before ShowReward, which uses the counter
 * created there.
 */
#include "screens/events/shared/reward_info_items.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "host/time/clock.h"

namespace velmorine {

void RewardInfoItems::Refresh(const Param& param) {
    ShowRank(param);
    // Each refresh gets a new counter, so icons still loading from an earlier one count down the
    // old counter.
    secondsSinceRefresh_ = 0, loadingIconCount_ = std::make_shared<int>(0);
    // The shortest of the four lists sets the limit, so no index runs past an end.
    itemCount_ = std::min({param.rewards.size(), rewardItems.size(), rewardIcons.size(), rewardValues.size()});
    for (size_t i = 0; i < rewardItems.size(); ++i) {
        rewardItems[i]->SetActive(i < itemCount_);
        if (i < itemCount_) ShowReward(i, param.rewards[i]);
    }
}

void RewardInfoItems::ShowRank(const Param& param) {
    enum { First, Medal, Number, StyleCount };
    const int rankIndex = param.gradeFrom;
    const bool isRange = param.gradeTo != rankIndex;
    const int topThreeStyle = rankIndex == 0 ? First : Medal;
    // Single ranks 0, 1 and 2 give First, Medal and Medal; a range gives Number even if it starts
    // at 0.
    const int rankStyle = isRange || rankIndex > 2 ? Number : topThreeStyle;
    for (int i = 0; i < StyleCount; ++i) {
        rankBase[i]->SetActive(i == rankStyle);
        lights[i]->SetActive(i == rankStyle && (param.isMe || rankStyle == First));
    }
    if (endLine) endLine->SetActive(param.index % 2 == 0);
    if (rankStyle == Medal) UIExtension::SetSprite(rankImage, rankSprites->GetSpriteCache(rankIndex));
    rankText->text = std::to_string(rankIndex + 1);
    // Ranks are stored from 0 but shown from 1, so 3 to 9 reads 4 ~ 10. A negative end is left
    // blank.
    if (isRange) rankText->text += "\n~\n" + (param.gradeTo < 0 ? " " : std::to_string(param.gradeTo + 1));
}

void RewardInfoItems::ShowReward(size_t slot, const Reward& reward) {
    rewardItems[slot]->box.pos = {startPositionX + itemDistance * float(slot), 0};
    host::Text* countText = rewardValues[slot];
    countText->text = "x" + StringExtension::ToCommaSeparatedStringL(reward.value);
    // Hidden until the icon has loaded; a failed load or a count of 0 keeps it hidden.
    countText->object().SetActive(false);
    ++*loadingIconCount_;
    URLsControl::SetCdnTexture(rewardIcons[slot], reward.icon,
                               {.handleResult = [countText = Ref(countText), count = reward.value,
                                                 loadingCount = loadingIconCount_](bool isShown) {
                                   --*loadingCount;
                                   if (countText) countText->object().SetActive(isShown && count > 0);
                               }});
}

void RewardInfoItems::Update() {
    if (std::ssize(rewardItems) == 0 || int(itemCount_) <= LoopAmount) return;
    secondsSinceRefresh_ += host::Clock::delta;
    if (secondsSinceRefresh_ < fWaitTime) return;
    for (size_t i = 0; i < itemCount_; ++i) {
        host::Vec2& position = rewardItems[i]->box.pos;
        position = position + moveDirection * (fMoveSpeed * host::Clock::delta);
        // With 4 items, one reaching slot -1 moves 5 distances to slot 4. Adding to the position
        // keeps any overshoot, so the spacing holds.
        if (position.x <= startPositionX - itemDistance)
            position = {position.x + itemDistance * float(itemCount_ + 1), 0};
    }
}

}
